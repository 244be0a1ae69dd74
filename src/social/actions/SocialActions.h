#pragma once

#include "social/actions/SocialAction.h"

namespace quenbrook {

// The account

struct ServerLogin : SocialAction {
    // Describes the device.
    explicit ServerLogin(std::string postData) : SocialAction("ServerLogin"), postData(std::move(postData)) {}
    std::string postData;
};

struct GetProfile : SocialAction {
    GetProfile(std::string sn, std::string muid, std::string mauthKey, std::string postData)
        : SocialAction("GetProfile"),
          sn(std::move(sn)),
          muid(std::move(muid)),
          mauthKey(std::move(mauthKey)),
          postData(std::move(postData))
    {
    }
    std::string sn;
    // The guest account.
    std::string muid;
    std::string mauthKey;
    std::string postData;
};

struct Login : SocialAction {
    explicit Login(std::string sn, std::vector<std::string> permissions = {})
        : SocialAction("loging"), sn(std::move(sn)), permissions(std::move(permissions))
    {
    }
    // "msvk", "msfb" or "mscode".
    std::string sn;
    std::vector<std::string> permissions;
};

struct Logout : SocialAction {
    Logout() : SocialAction("logout") {}
};

// Asks whether a network's account belongs to another player already.
struct CheckSocialUser : SocialAction {
    explicit CheckSocialUser(std::string uid = {}, bool toGPG = false)
        : SocialAction("CheckSocialUser"), uid(std::move(uid)), toGPG(toGPG)
    {
    }
    // In place of the network's token.
    std::string uid;
    // The games service of the phone, not a network.
    bool toGPG;
};

// Links the network's account.
struct ServerAuth : SocialAction {
    explicit ServerAuth(std::string uid = {}, bool toGPG = false, bool reverseLink = false)
        : SocialAction("ServerAuth"), uid(std::move(uid)), toGPG(toGPG), reverseLink(reverseLink)
    {
    }
    std::string uid;
    bool toGPG;
    bool reverseLink;
};

// Persons

struct UserInfo : SocialAction {
    // The player without a uid.
    explicit UserInfo(std::string uid = {}) : SocialAction("UserInfo"), uid(std::move(uid)) {}
    std::string uid;
};

struct Users : SocialAction {
    explicit Users(std::vector<std::string> uids = {}) : SocialAction("Users"), uids(std::move(uids)) {}
    std::vector<std::string> uids;
};

struct FriendsInfo : SocialAction {
    explicit FriendsInfo(int count = 0, int page = 0) : SocialAction("FriendsInfo"), count(count), page(page)
    {
    }
    int count;
    int page;
};

// Friends who play.
struct AppFriendsInfo : SocialAction {
    explicit AppFriendsInfo(int count = 0, int page = 0)
        : SocialAction("AppFriendsInfo"), count(count), page(page)
    {
    }
    int count;
    int page;
};

// Messages to others

struct Invite : SocialAction {
    explicit Invite(std::string message = {}, Value params = Value::record())
        : SocialAction("Invite"), message(std::move(message)), params(std::move(params))
    {
    }
    std::string message;
    Value params;
};

struct SocialRequest : SocialAction {
    explicit SocialRequest(std::string message, std::string uid = {}, std::string requestKey = {},
                           std::string url = {}, std::string title = {})
        : SocialAction("Request"),
          message(std::move(message)),
          uid(std::move(uid)),
          requestKey(std::move(requestKey)),
          url(std::move(url)),
          title(std::move(title))
    {
    }
    std::string message;
    // One, or several joined by ",".
    std::string uid;
    std::string requestKey;
    std::string url;
    std::string title;
};

struct WallPost : SocialAction {
    struct Content {
        std::string title;
        std::string body;
        std::string image = {};
        // The player's own wall without a uid.
        std::string uid = {};
        std::string link = {};
        std::string action = {};
        Value params = {};
        std::string postTitle = {};
    };
    // Texts may hold character references.
    explicit WallPost(Content content);
    Content content;
};

// Who did what to what.
struct Story {
    std::string toText() const { return "action=" + action + "; obj=" + obj + "; userMessage=" + mess; }

    std::string action;
    std::string obj;
    // Added to the link, in this order.
    std::vector<std::pair<std::string, std::string>> params = {};
    std::string mess = {};
};

struct FBOpenGraph : SocialAction {
    explicit FBOpenGraph(Story story) : SocialAction("FBOpenGraph"), story(std::move(story)) {}
    std::string toText() const override { return story.toText(); }
    Story story;
};

// The same as a shared link.
struct FBViralGraph : SocialAction {
    explicit FBViralGraph(Story story) : SocialAction("FBOpenGraph"), story(std::move(story)) {}
    std::string toText() const override { return story.toText(); }
    Story story;
};

// The application's surroundings

struct ReloadPage : SocialAction {
    ReloadPage() : SocialAction("reload page") {}
};

struct ContactSupport : SocialAction {
    ContactSupport() : SocialAction("contact support") {}
};

struct CheckCommunity : SocialAction {
    // The game's own community without an id.
    explicit CheckCommunity(std::string url = {})
        : SocialAction("check community member"), url(std::move(url))
    {
    }
    std::string url;
};

struct Product {
    std::string pname;
    std::string pdesc;
    std::string pid;
    // In the network's money.
    int amt = 0;
    std::string xbank = {};
    Value otherParams = {};
};

struct Payment : SocialAction {
    explicit Payment(Product product) : SocialAction("Payment"), product(std::move(product)) {}
    Product product;
};

struct Subscription : SocialAction {
    explicit Subscription(Product product) : SocialAction("Subscription"), product(std::move(product)) {}
    Product product;
};

struct Advertising : SocialAction {
    static constexpr auto PREPARE = "prepareMidroll";
    static constexpr auto SHOW = "showMidroll";

    explicit Advertising(std::string state, Value otherParams = {})
        : SocialAction(PREPARE), state(std::move(state)), otherParams(std::move(otherParams))
    {
    }
    std::string state;
    Value otherParams;
};

}
