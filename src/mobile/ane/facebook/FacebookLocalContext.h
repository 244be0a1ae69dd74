#pragma once

#include "platform/extensions/ExtensionContext.h"

namespace quenbrook {

// Takes the place of the network's extension off the phone: the same calls, the same answers, which may come
// inside the call.
class FacebookLocalContext : public Disposable {
public:
    using OnStatus = Callback<const std::string&, const std::string&>;

    explicit FacebookLocalContext(OnStatus onStatus) : onStatus(std::move(onStatus)) {}

    Value call(std::string_view function, const ExtensionArguments& arguments);

protected:
    void onMade() override;

private:
    // Application id, where tokens are made to last, and who waits; the second may be missing.
    void initFB(const ExtensionArguments& arguments);
    void login(const std::string& callback, const std::string& permissions);
    void logout();
    bool checkConnect();
    void customGraphRequest(const std::string& method, const Value& json, const std::string& callback);
    void checkPublishPermissions(const std::string& callback);
    void share(const std::string& href, const std::string& callback);

    void answer(const std::string& callback, const char* status, Value data = Value::record()) const;
    void setState(const std::string& token, bool mayPublish);

    OnStatus onStatus;
    std::string accessToken;
    bool isPublish = false;
    bool isInited = false;
};

}
