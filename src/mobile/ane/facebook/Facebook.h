#pragma once

#include "mobile/ane/SocialAne.h"

namespace quenbrook {

class FacebookLocalContext;

// Off the phone `FacebookLocalContext` answers in the extension's place, as far as it can.
class Facebook : public SocialAne {
public:
    static Ref<Facebook> getInstance();

    Facebook();
    ~Facebook() override;

    // `fbWeb` keeps the network's own application out of the login.
    void init(const std::string& appId, AneHandler success = {}, AneHandler error = {}, bool fbWeb = false);
    bool isInited() { return call("isInitedFB").isSet(); }
    // Without permissions it asks for the usual ones.
    void login(AneHandler success, AneHandler error,
               const std::vector<std::string>& permissions = {}) override;
    // The player as the network described him last; none without a login.
    Value getMe();
    // Nobody is told where there is no network.
    void share(const std::string& href, AneHandler success = {}, AneHandler error = {});
    // Only Android knows the difference.
    void setWebOnly(bool value);

protected:
    void onMade() override;
    bool isConnected() const override { return local || SocialAne::isConnected(); }
    Value callWith(std::string_view function, ExtensionArguments arguments) override;

private:
    void onActivityTypeChanged(const Event& event);

    Ref<FacebookLocalContext> local;
};

}
