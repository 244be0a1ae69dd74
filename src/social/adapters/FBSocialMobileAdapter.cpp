#include "social/adapters/FBSocialMobileAdapter.h"

#include "global/logs/Log.h"
#include "mobile/ane/facebook/Facebook.h"
#include "mobile/ane/frame/LogEvent.h"
#include "platform/base/Promise.h"
#include "platform/base/Text.h"
#include "social/Log.h"
#include "social/actions/SocialActions.h"

namespace quenbrook {

namespace {

constexpr auto FIELDS = "id,first_name,last_name,gender,picture,email,link,birthday,third_party_id,currency";

const PerRun<Deferred<bool>> sdkStart;

Value dataOf(const Value& reply)
{
    return reply["data"];
}

std::string pictureOf(const Value& person)
{
    const Value picture = person["picture"];
    return (picture.isRecord() ? picture["data"]["url"] : picture).text().value_or("");
}

}

void FBSocialMobileAdapter::initFBSDK(const Value& flashVars)
{
    auto end = [](const char* line, bool isStarted) {
        return Callback([line, isStarted, start = *sdkStart] {
            log(line);
            start.resolve(isStarted);
        });
    };
    Facebook::getInstance()->init(flashVars["app_id_fb"].text().value_or(""), end("FB SDK Inited", true),
                                  end("FB SDK Init Error", false), flashVars["fb_web"].isSet());
}

FBSocialMobileAdapter::FBSocialMobileAdapter(Value flashVars)
    : NetworkMobileAdapter(NAME, std::move(flashVars), Facebook::getInstance()),
      facebook(Facebook::getInstance())
{
}

FBSocialMobileAdapter::~FBSocialMobileAdapter() = default;

void FBSocialMobileAdapter::onMade()
{
    NetworkMobileAdapter::onMade();
    addActionsHandlers({
        SocialActionHandler::of<SocialRequest>(Callback(this, &FBSocialMobileAdapter::socialRequest)),
        SocialActionHandler::of<FBOpenGraph>(Callback(this, &FBSocialMobileAdapter::openGraph)),
        SocialActionHandler::of<FBViralGraph>(Callback(this, &FBSocialMobileAdapter::viralGraph)),
    });
    facebook->addEventListener(SocialAne::TOKEN_EXPIRED, Callback(this, [this] { dropLogin(); }));
    facebook->addEventListener(LogEvent::LOG_DEBUG,
                               Callback(this, [](const LogEvent& event) { log("FB: " + event.message); }));
}

void FBSocialMobileAdapter::prepare(Callback<bool> onReady)
{
    sdkStart->promise().then(Callback(this, [onReady](bool isStarted) { onReady(isStarted); }));
}

// People

Ref<Profile> FBSocialMobileAdapter::profileOf(const Value& person) const
{
    auto text = [&person](const char* name) { return person[name].text().value_or(""); };
    // Some records have only the whole name.
    std::vector<std::string> names = split(text("name"), " ");
    names.resize(std::max<size_t>(names.size(), 2));
    const bool isSplit = person["first_name"].isSet();
    Ref<Profile> profile = make<Profile>(text("id"), isSplit ? text("first_name") : names[0]);
    profile->sname = isSplit ? text("last_name") : names[1];
    if (const std::string gender = text("gender");
        gender == Profile::GENDER_FEMALE || gender == Profile::GENDER_MALE)
        profile->gender = gender;
    profile->url = text("link");
    profile->photo = profile->photoBig = profile->photoSmall = pictureOf(person);
    profile->lang = "en";
    profile->email = text("email");
    profile->thirdPartyId = text("third_party_id");
    if (const Value currency = person["currency"]; currency.isRecord())
        profile->currency = {currency["user_currency"].text().value_or("USD"),
                             currency["usd_exchange_inverse"].toReal()};
    profile->fbPromo = person["is_eligible_promo"].isSet();
    return profile;
}

// Offline it tells what it last knew.
void FBSocialMobileAdapter::userInfo(const SocialActionWrapper& request)
{
    auto onReply = [this, request = RequestRef(&request)](const Value& reply) {
        if (reply.isPresent())
            userProfile = profileOf(reply);
        else if (const Value known = userProfile || !isLogged() ? Value() : facebook->getMe();
                 known.isPresent())
            userProfile = profileOf(known);
        if (!userProfile)
            userProfile = make<Profile>("", "");
        request->onComplete({.profile = userProfile});
    };
    api(std::string("me?fields=") + FIELDS, {}, request, onReply);
}

void FBSocialMobileAdapter::friendsInfo(const SocialActionWrapper& request)
{
    api("me/invitable_friends?limit=10000", {}, request, tellFriends(request, dataOf));
}

void FBSocialMobileAdapter::appFriendsInfo(const SocialActionWrapper& request)
{
    const std::string method = std::string("me/friends?limit=10000&fields=") + FIELDS;
    log("appFriendsInfo + " + method);
    api(method, {}, request, tellFriends(request, dataOf));
}

void FBSocialMobileAdapter::users(const SocialActionWrapper& request)
{
    const std::string ids = join(request.actionAs<Users>().uids, ",");
    api("?ids=" + ids + "&fields=" + FIELDS, {}, request,
        tellFriends(request, [](const Value& reply) { return reply; }));
}

void FBSocialMobileAdapter::checkCommunityMember(const SocialActionWrapper& request)
{
    api("me/likes?target_id=" + communityURL(), {}, request,
        [request = RequestRef(&request)](const Value& reply) {
            request->onComplete({.value = reply["data"][0]});
        });
}

// What the player tells others

void FBSocialMobileAdapter::socialRequest(const SocialActionWrapper& request)
{
    const auto& asked = request.actionAs<SocialRequest>();
    auto onSent = [request = RequestRef(&request)](const Value& reply) {
        social::Log::write("Request was sent");
        request->onComplete({.value = reply});
    };
    auto onError = [request = RequestRef(&request)](const Value& error) {
        social::Log::write("Request wasn't sent");
        request->onError(networkError(error));
    };
    facebook->socialRequest(asked.message, asked.requestKey, asked.uid, Callback(this, onSent),
                            Callback(this, onError));
}

std::string FBSocialMobileAdapter::linkOf(const Story& story, bool isEncoded) const
{
    std::string link = parameter("ogurl") + "?obj=" + story.obj + "&action=" + story.action;
    for (const auto& [name, value] : story.params)
        link += "&" + name + "=" + (isEncoded ? decodeUri(value) : value);
    return link;
}

void FBSocialMobileAdapter::openGraph(const SocialActionWrapper& request)
{
    const Story& story = request.actionAs<FBOpenGraph>().story;
    auto onSent = [request = RequestRef(&request)](const Value& reply) {
        social::Log::write("OpenGraph was sent");
        request->onComplete({.value = reply});
    };
    auto onError = [request = RequestRef(&request)](const Value& error) {
        social::Log::write("OpenGraph wasn't sent");
        request->onError(networkError(error));
    };
    facebook->openGraph({story.action, story.obj, linkOf(story, false), story.mess, parameter("app_canvas")},
                        Callback(this, onSent), Callback(this, onError));
}

// Nobody waits for what becomes of it.
void FBSocialMobileAdapter::viralGraph(const SocialActionWrapper& request)
{
    facebook->share(linkOf(request.actionAs<FBViralGraph>().story, true));
    request.onComplete();
}

}
