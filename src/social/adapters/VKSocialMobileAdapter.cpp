/*
 * Carries out the game's social actions through VK: it builds method strings and parameters for
 * api(), or calls the Vkontakte object directly, and finishes each request from the reply. People
 * arrive as loose values and leave as profiles made by profileOf(), while the other actions mostly
 * end in a plain value. The player's own data goes through userInfo(), which logs in first if need
 * be and then hands over to fetchUser(). Callbacks that answer a request hold a RequestRef,
 * because a reply can come after the method that asked has returned.
 */
#include "social/adapters/VKSocialMobileAdapter.h"

#include "global/MobileSettings.h"
#include "global/logs/Log.h"
#include "mobile/ane/vkontakte/Vkontakte.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"

namespace quenbrook {

namespace {

// Shared by the user look-up and the friends list, so both bring what profileOf() reads. A field
// dropped here leaves its profile entry empty; the id isn't listed, though profileOf() reads it as
// well.
constexpr auto FIELDS = "first_name,last_name,sex,photo_medium_rec,photo_rec,photo_big,bdate";
// The network's picture for who has none.
constexpr auto NO_PHOTO = "camera_";

// As a plain function it can be handed straight to tellFriends() where the people are the whole
// response, not a list inside it.
Value responseOf(const Value& reply)
{
    return reply["response"];
}

// The ids go into the method string itself, so callers pass an empty parameter record. Ids 5 and 8
// give "users.get?user_ids=5,8&fields=first_name,..." and so on.
std::string usersMethod(const std::vector<std::string>& ids)
{
    return "users.get?user_ids=" + quenbrook::join(ids, ",") + "&fields=" + FIELDS;
}

// With how the player came to it, as far as the post says so.
std::string linkOf(const WallPost::Content& post)
{
    // A post without a link of its own leads to the app's page.
    std::string link = post.link.empty() ? MobileSettings::getVkAppPage() : post.link;
    if (!post.params.isPresent())
        return link;
    // Each entry becomes name=value, and underscores join them after the #. With link L and the
    // entries a=1 and b=2 the result is "L#a=1_b=2".
    std::vector<std::string> tags;
    for (const auto& [name, value] : post.params.entries())
        tags.push_back(name + "=" + value.toText());
    return link + "#" + quenbrook::join(tags, "_");
}

}

VKSocialMobileAdapter::VKSocialMobileAdapter(Value flashVars)
    : NetworkMobileAdapter(NAME, std::move(flashVars), Vkontakte::getInstance()),
      vkontakte(Vkontakte::getInstance())
{
}

VKSocialMobileAdapter::~VKSocialMobileAdapter() = default;

void VKSocialMobileAdapter::onMade()
{
    NetworkMobileAdapter::onMade();
    // SocialRequest has no method to override here, unlike the other actions, so its handler is
    // registered by hand once the base class has done its own setup.
    addActionsHandlers(
        {SocialActionHandler::of<SocialRequest>(Callback(this, &VKSocialMobileAdapter::socialRequest))});
}

void VKSocialMobileAdapter::prepare(Callback<bool> onReady)
{
    // Both outcomes reach the same onReady, true from init's success callback and false from here,
    // so the caller learns of a failure without a separate error path.
    auto onError = [onReady] {
        log("VK Adapter Init Error");
        onReady(false);
    };
    vkontakte->init(parameter("app_id_vk"), Callback(this, [onReady] { onReady(true); }),
                    Callback(this, onError));
}

// People

Ref<Profile> VKSocialMobileAdapter::profileOf(const Value& person) const
{
    // A missing field becomes an empty string, so the profile can be filled without checking each
    // one.
    auto text = [&person](const char* name) { return person[name].text().value_or(""); };
    const std::string id = text("id");
    Ref<Profile> profile = make<Profile>(id, text("first_name"));
    profile->sname = text("last_name");
    const int sex = person["sex"].toInt();
    // Only 1 and 2 are told apart; a 0 or any other number leaves the gender unknown.
    profile->gender = sex == 1   ? Profile::GENDER_FEMALE
                      : sex == 2 ? Profile::GENDER_MALE
                                 : Profile::GENDER_UNKNOWN;
    // The page name is the id with a prefix, so id 42 asks for the page "id42".
    profile->url = MobileSettings::getVkPage("id" + id);
    // Only the photo_rec address is tested, and its result decides all three sizes, so a profile
    // never mixes own pictures with default ones.
    const bool hasPhoto = text("photo_rec").find(NO_PHOTO) == std::string::npos;
    profile->photoSmall = hasPhoto ? text("photo_rec") : parameter("default_photo_50");
    profile->photo = hasPhoto ? text("photo_medium_rec") : parameter("default_photo_100");
    profile->photoBig = hasPhoto ? text("photo_big") : parameter("default_photo_200");
    profile->lang = "ru";
    profile->bday = text("bdate");
    return profile;
}

void VKSocialMobileAdapter::userInfo(const SocialActionWrapper& request)
{
    const RequestRef asked(&request);
    // Serves both the missing network and a failed login, so the asker gets the same error in
    // either case.
    auto refuse = [asked] { asked->onError(networkError(Value::record({{"error", "Not loggined"}}))); };
    if (!vkontakte->hasNetwork())
        return refuse();
    if (isLogged())
        return fetchUser(request);
    // The event goes out before the profile is fetched, so its listeners can't count on
    // userProfile being renewed yet.
    auto onLogged = [this, asked] {
        Social::notify(Social::LOGGED_EVENT);
        fetchUser(*asked);
    };
    logIn({}, Callback(this, onLogged), Callback(this, refuse));
}

void VKSocialMobileAdapter::fetchUser(const SocialActionWrapper& request)
{
    auto onUser = [this, request = RequestRef(&request)](const Value& person) {
        // Stored in the adapter before the request completes, so whoever handles the completion
        // already finds the new profile there.
        userProfile = profileOf(person);
        request->onComplete({.profile = userProfile});
    };
    auto onError = [request = RequestRef(&request)](const Value& error) {
        request->onError(networkError(error));
    };
    vkontakte->getMe(Callback(this, onUser), Callback(this, onError));
}

void VKSocialMobileAdapter::friendsInfo(const SocialActionWrapper& request)
{
    // One call asks for up to 1000 friends, and no further page is requested. The people sit under
    // "items" in the response, which is why responseOf() alone isn't enough here.
    api(std::string("apps.getFriendsList?extended=1&count=1000&type=invite&fields=") + FIELDS, {}, request,
        tellFriends(request, [](const Value& reply) { return responseOf(reply)["items"]; }));
}

void VKSocialMobileAdapter::appFriendsInfo(const SocialActionWrapper& request)
{
    // The first of two steps: this method yields bare ids, and the profiles need a second call
    // with them.
    const char* method = "friends.getAppUsers?";
    log(std::string("appFriendsInfo + ") + method);
    api(method, {}, request, [this, request = RequestRef(&request)](const Value& reply) {
        // Without a reply there are no ids to look up, so the request completes empty and the
        // second call is skipped.
        if (!reply.isPresent())
            return request->onComplete({});
        std::vector<std::string> ids;
        for (const Value& id : responseOf(reply).values())
            ids.push_back(id.toText());
        api(usersMethod(ids), {}, *request, tellFriends(*request, responseOf));
    });
}

void VKSocialMobileAdapter::users(const SocialActionWrapper& request)
{
    api(usersMethod(request.actionAs<Users>().uids), {}, request, tellFriends(request, responseOf));
}

// The community

void VKSocialMobileAdapter::checkCommunityMember(const SocialActionWrapper& request)
{
    const std::string& asked = request.actionAs<CheckCommunity>().url;
    // A copy and not a reference, because the reply callback needs it later and the fallback
    // communityURL() may be a temporary.
    const std::string community = asked.empty() ? communityURL() : asked;
    auto onReply = [this, community, request = RequestRef(&request)](const Value& reply) {
        log("data.response = " + responseOf(reply).toText());
        // Zero or less means not a member. The request is then passed on to join(), which
        // completes it, so this branch must return without completing it too.
        if (responseOf(reply).toInt() <= 0)
            return join(community, *request);
        Runtime::current().outside().openInBrowser(MobileSettings::getCommunityPage(community));
        request->onComplete({.value = true});
    };
    api("groups.isMember", Value::record({{"group_id", community}, {"user_id", uid()}}), request, onReply);
}

void VKSocialMobileAdapter::join(const std::string& community, const SocialActionWrapper& request)
{
    auto onReply = [community, request = RequestRef(&request)](const Value& reply) {
        log("data.response2 = " + responseOf(reply).toText());
        // Whatever the outcome, the request completes with this flag; only the opening of the page
        // depends on it.
        const bool isMember = responseOf(reply).toInt() > 0;
        if (isMember)
            Runtime::current().outside().openInBrowser(MobileSettings::getCommunityPage(community));
        else
            log("Can not open community");
        request->onComplete({.value = isMember});
    };
    api("groups.join", Value::record({{"group_id", community}}), request, onReply);
}

// What the player tells others

void VKSocialMobileAdapter::wallPost(const SocialActionWrapper& request)
{
    const WallPost::Content& post = request.actionAs<WallPost>().content;
    const std::string link = linkOf(post);
    // The link joins the visible text only when the post has parameters; otherwise it travels in
    // the attachments alone.
    const std::string message = post.params.isPresent() ? post.body + " " + link : post.body;
    // Photo and link share one comma-separated string. Owner 1, image 9 and link L give
    // "photo1_9,L".
    const std::string attachments =
        "photo" + MobileSettings::getVkAlbumOwnerId() + "_" + post.image + "," + link;
    api("wall.post", Value::record({{"message", message}, {"attachments", attachments}}), request,
        [request = RequestRef(&request)](const Value& reply) {
            request->onComplete({.value = reply["post_id"].isPresent() ? Value(true) : Value()});
        });
}

void VKSocialMobileAdapter::socialRequest(const SocialActionWrapper& request)
{
    const auto& asked = request.actionAs<SocialRequest>();
    log("socialRequest");
    log("action.uid = " + asked.uid);
    auto onSent = [request = RequestRef(&request)] {
        log("socialRequest SUCCESS");
        request->onComplete({.value = true});
    };
    auto onError = [request = RequestRef(&request)](const Value& error) {
        log("socialRequest FAILED");
        request->onError({"request error ", error});
    };
    // Goes to the Vkontakte object and not through api(), so success and failure each need a
    // callback of their own.
    vkontakte->appInvite(asked.uid, asked.message, Callback(this, onSent), Callback(this, onError));
}

}
