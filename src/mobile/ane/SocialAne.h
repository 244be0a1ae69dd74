#pragma once

#include "mobile/ane/frame/AneWrapper.h"

namespace quenbrook {

// What the wrappers of the social networks' extensions have in common.
class SocialAne : public AneWrapper {
public:
    // The network takes the token no more.
    static constexpr auto TOKEN_EXPIRED = "tokenExpired";

    // Whom a request may go to.
    static constexpr int GAME_REQUEST_FILTER_NONE = 0;
    static constexpr int GAME_REQUEST_FILTER_APP_USERS = 1;
    static constexpr int GAME_REQUEST_FILTER_APP_NON_USERS = 2;

    // The login
    virtual void login(AneHandler success, AneHandler error, const std::vector<std::string>& permissions) = 0;
    void logout() { call("logout"); }
    // Somebody is logged in.
    bool checkConnect() { return call("checkConnect").isSet(); }
    // "" without one. It belongs into no log.
    std::string getAccessToken();
    void checkPublishPermissions(AneHandler success, AneHandler error);

    // Asks the network for its data. Parameters go as JSON, or not at all.
    void customGraphRequest(const std::string& method, const Value& params, AneHandler success,
                            AneHandler error);

    // To friends: those who don't play yet; one of them; by a link. The network asks the player first.
    void invite(const std::string& message, const std::string& data, AneHandler success, AneHandler error);
    void socialRequest(const std::string& message, const std::string& data, const std::string& uid,
                       AneHandler success, AneHandler error);
    void appInvite(const std::string& first, const std::string& second, AneHandler success, AneHandler error);
    struct OpenGraphStory {
        std::string action;
        std::string object;
        std::string url;
        std::string message;
        std::string appNamespace;
    };
    void openGraph(const OpenGraphStory& story, AneHandler success, AneHandler error);

    // Analytics. Entries without text are left out.
    void logEvent(const std::string& event, double valueToSum = 0, const Value& params = {});
    void logPurchase(double price, const std::string& currency, const Value& params = {});

    // Whether the device is connected at all.
    bool hasNetwork();

protected:
    SocialAne(std::string name, std::string extensionId, bool isLogging, const char* openGraphCall)
        : AneWrapper(std::move(name), std::move(extensionId), isLogging), openGraphCall(openGraphCall)
    {
    }
    void onNews(const std::string& code, const std::optional<std::string>& level) override;

    // Answers that this platform has nothing of the kind where nobody is there.
    void request(const char* function, ExtensionArguments arguments, AneHandler success, AneHandler error);

private:
    // Only the extension itself can do this, no substitute.
    bool hasExtension() const { return AneWrapper::isConnected(); }
    void requestNative(const char* function, ExtensionArguments arguments, AneHandler success,
                       AneHandler error, const char* traceInfo);

    const char* const openGraphCall;
};

}
