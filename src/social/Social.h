#pragma once

#include "platform/base/EventDispatcher.h"
#include "platform/base/Run.h"
#include "social/actions/SocialAction.h"
#include "social/request/AbstractServiceProvider.h"

#include <map>

namespace quenbrook {

class IAdapter;

struct SocialOptions {
    IServiceProvider::CallbackWrapper callbackWrapper = {};
    RequestTimeouts timeouts = {};
};

// The social and server layer: the way to the game server and to the platform, who the player is there, and
// what the network can do.
class Social {
public:
    static constexpr auto LOGGED_EVENT = "logged_event";

    struct Start {
        // Hears of the connection and of logins.
        EventDispatcher* rootDisplayObject = nullptr;
        // Without a domain there is no provider.
        std::string domain = {};
        std::string mainEntryPoint = {};
        std::string requestKey = {};
        Value flashVars = Value::record();
        SocialOptions options = {};
    };
    static void init(Start start, Callback<> onComplete);

    // Requests to the game server, with their listeners. Before `init` has called back they are dropped.
    static void request(const std::string& path, QueryWrapper::OnReply onComplete = {},
                        QueryWrapper::OnError onError = {});
    static void request(Query query, QueryWrapper::OnReply onComplete = {},
                        QueryWrapper::OnError onError = {});
    // Requests to the platform.
    static void request(Ref<SocialAction> action, SocialActionWrapper::OnComplete onComplete = {},
                        SocialActionWrapper::OnError onError = {});
    // While they are locked, queries are dropped.
    static void lockQueries() { *isLocked = true; }
    static void unlockQueries() { *isLocked = false; }

    static IServiceProvider* provider();
    static void setProvider(Ref<IServiceProvider> provider);
    static IAdapter* adapter();
    static void setAdapter(Ref<IAdapter> adapter);
    static const SocialOptions& getOptions();

    static std::string domain();
    static void setDomain(const std::string& domain);
    static void setVersion(const std::string& version);
    static void setDefaultErrorListener(QueryWrapper::OnError listener);
    static void setAdditionalArguments(IServiceProvider::AdditionalArguments arguments);
    static void clearQueriesQueue();

    // The player on the platform
    static bool isLogged();
    static std::string uid();
    static std::string authKey();
    // The account on the game server, or else on the platform. The player sees it.
    static std::string krvuid();
    static bool appUser();
    static std::string locale();
    static void setLocale(const std::string& language);

    // The launch
    static Value flashVars();
    static std::string flashVarsReferrer();
    static std::string communityURL();
    static std::string applicationUrl();
    static std::string bannersServerUrl();
    static void setBannersServerUrl(const std::string& address);
    static Value wallParams();
    static void setWallParams(const Value& value);
    // Those who invited the player: records of `uid` and `r_id`, by the kind of request.
    static std::map<std::string, std::vector<Value>> requestParams();
    static bool nativeOpened();
    // A dialog of the network covers the game.
    static void setNativeOpened(bool value);

    // The code of the network or build. Its list of abilities stands in the source.
    static std::string network();
    static void setLocalNetwork(const std::string& code);
    // The network that the game server's account is linked to, or "".
    static std::string linkedNetwork();
    static bool isFacebook();
    static bool isMultiRequestEnabled();
    static bool hasBankCallback();
    static bool canGetWallParams();
    static bool canAddToMenu();
    static bool canInviteFriends();
    static bool canPostToFriends();
    static bool haveFriends();
    static bool hasSocialAvatar();
    static bool loadSocialData();
    static bool hasVirals();
    // Prices may show fractions.
    static bool needFraction();
    static bool isFacebookApi();
    static bool isAndoidApi();
    static bool isVKApi();
    static int maxCountFriendsFromNetwork();

    // Tells the root of the display.
    static void notify(const char* event);

private:
    static void onAdapter(const Start& start, IAdapter& made);

    inline static const PerRun<bool> isLocked;
};

}
