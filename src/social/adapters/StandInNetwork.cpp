/*
 * Plays a social network from a bundled JSON file, with native dialogs in place of the network's
 * own screens. The file is read once in onMade, and all profiles and friend lists are built from
 * it on request. The logged flag decides what is given out: without it there is no token, no user
 * and no friends. Login and logout change that flag and then notify listeners, while posts,
 * invitations and requests only show a question and turn the player's choice into the action's
 * answer.
 */
#include "social/adapters/StandInNetwork.h"

#include "platform/base/Text.h"
#include "platform/data/Json.h"
#include "platform/data/LoginToken.h"
#include "platform/extensions/NativeScreen.h"
#include "platform/runtime/Runtime.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "social/adapters/MobileServerAdapter.h"

namespace quenbrook {

namespace {

constexpr auto PEOPLE = "content/replies/network.json";

// Only the id is taken as it comes; a missing name becomes empty and a missing sex becomes the
// unknown gender. The picture is found by number or name, so an "ava" of 5 gives
// "img/avatars/5.png".
Ref<Profile> profileOf(const Value& person)
{
    Ref<Profile> profile = make<Profile>(person["id"].toText(), person["fn"].text().value_or(""));
    profile->sname = person["ln"].text().value_or("");
    profile->gender = person["sex"].text().value_or(Profile::GENDER_UNKNOWN);
    profile->photo = "img/avatars/" + person["ava"].toText() + ".png";
    return profile;
}

// Calls back with the player's choice.
void ask(const std::string& question, const char* yes, Callback<bool> onAnswer)
{
    // The buttons are counted from 0 in the order given, so only the first one means yes.
    NativeScreen::ask(question, {yes, "Cancel"}, Callback([onAnswer](int choice) { onAnswer(choice == 0); }));
}

// A flag tells whether the player let it go out.
void askToTell(const SocialActionWrapper& request, const std::string& question)
{
    // A refusal also completes the action, with false as its value, whereas socialRequest reports
    // it as an error.
    ask(question, "Send",
        Callback([request = Ref(&request)](bool isSent) { request->onComplete({.value = isSent}); }));
}

SocialError refusal(const char* type)
{
    return {type, Value::record({{"status", "canceled"}})};
}

}

StandInNetwork::StandInNetwork(std::string name, Value flashVars, bool isLogged)
    : AbstractAdapter(std::move(name), std::move(flashVars)), logged(isLogged)
{
}

void StandInNetwork::onMade()
{
    AbstractAdapter::onMade();
    // A text that can't be parsed leaves an empty record, so later lookups find no persons instead
    // of failing here.
    people =
        Json::parse(Runtime::current().files().application().read(PEOPLE).text()).value_or(Value::record());
    addActionsHandlers({
        SocialActionHandler::of<Login>(Callback(this, &StandInNetwork::login)),
        SocialActionHandler::of<Logout>(Callback(this, &StandInNetwork::logout)),
        SocialActionHandler::of<SocialRequest>(Callback(this, &StandInNetwork::socialRequest)),
        SocialActionHandler::of<FBViralGraph>(Callback(this, &StandInNetwork::shareStory)),
    });
}

std::string StandInNetwork::getAccessToken() const
{
    if (!logged)
        return {};
    // The token names the network by the prefix the game server uses for it, together with the
    // user's id, so both must agree with what the server expects.
    return LoginToken::make(MobileServerAdapter::getSocialPrefix(getName()), people["user"]["id"].toText(),
                            Runtime::current().facts().key("networkKey"));
}

void StandInNetwork::login(const SocialActionWrapper& request)
{
    auto onAnswer = [this, request = Ref(&request)](bool isAllowed) {
        // Has to be set before the token is made, since getAccessToken returns an empty string
        // while nobody is logged in. A refusal ends in an error and notifies nobody.
        logged = isAllowed;
        if (!isAllowed)
            return request->onError(refusal("Login Error"));
        request->onComplete({.value = Value::record({{"accessToken", getAccessToken()}})});
        Social::notify(Social::LOGGED_EVENT);
    };
    // Someone already logged in isn't asked again, but still gets a token, and listeners are
    // notified as after a new login.
    if (logged)
        return onAnswer(true);
    const Ref<Profile> user = profileOf(people["user"]);
    ask("Log in as " + user->fname + " " + user->sname + "?", "Log in", Callback(this, onAnswer));
}

void StandInNetwork::logout(const SocialActionWrapper& request)
{
    logged = false;
    userProfile = nullptr;
    request.onComplete();
    Social::notify(Social::LOGGED_EVENT);
}

void StandInNetwork::userInfo(const SocialActionWrapper& request)
{
    if (!logged)
        return request.onError(refusal(SocialError::SOCIAL_NETWORK_ERROR));
    // The profile is set here and not at login, so uid() stays empty until the user's data has
    // been asked for.
    userProfile = profileOf(people["user"]);
    request.onComplete({.profile = userProfile});
}

void StandInNetwork::friendsInfo(const SocialActionWrapper& request)
{
    // Unlike userInfo, this gives no error when logged out: the action completes with an empty
    // page.
    Profiles friends;
    if (logged)
        for (const Value& person : people["friends"].values())
            friends.page.push_back(profileOf(person));
    request.onComplete({.profiles = friends});
}

// The game's server knows more of them.
void StandInNetwork::appFriendsInfo(const SocialActionWrapper& request)
{
    Profiles friends;
    // The players are listed by id alone, so their profiles carry an empty first name.
    if (logged)
        for (const Value& uid : people["players"].values())
            friends.page.push_back(make<Profile>(uid.toText(), ""));
    request.onComplete({.profiles = friends});
}

void StandInNetwork::wallPost(const SocialActionWrapper& request)
{
    const WallPost::Content& post = request.actionAs<WallPost>().content;
    askToTell(request, post.title + "\n" + post.body);
}

void StandInNetwork::invite(const SocialActionWrapper& request)
{
    askToTell(request, request.actionAs<Invite>().message);
}

void StandInNetwork::socialRequest(const SocialActionWrapper& request)
{
    const auto& asked = request.actionAs<SocialRequest>();
    auto onAnswer = [request = Ref(&request)](bool isSent) {
        if (isSent)
            request->onComplete({.value = true});
        else
            request->onError(refusal("request error "));
    };
    // Names follow the order of the friends list, not that of the request: for "3,7" with friend 7
    // listed first, 7 is named first. Ids that belong to no friend are left out of the question,
    // and an id given twice is named twice.
    std::vector<std::string> names;
    for (const Value& person : people["friends"].values())
        for (const std::string& uid : split(asked.uid, ","))
            if (person["id"].toText() == uid)
                names.push_back(person["fn"].toText() + " " + person["ln"].toText());
    ask("To " + join(names, ", ") + "\n" + asked.message, "Send", Callback(onAnswer));
}

void StandInNetwork::shareStory(const SocialActionWrapper& request)
{
    std::string text;
    // Only the title and description are shown, in the order the story holds them and one to a
    // line. Their values are URI-encoded, so "Big%20win" is shown as "Big win".
    for (const auto& [name, value] : request.actionAs<FBViralGraph>().story.params)
        if (name == "title" || name == "descr")
            text += decodeUri(value) + "\n";
    ask(text, "Share", {});
    // Completes without waiting for the dialog, so the player's choice has no effect on the
    // result.
    request.onComplete();
}

void StandInNetwork::checkCommunityMember(const SocialActionWrapper& request)
{
    // Membership is confirmed for everyone, even while nobody is logged in.
    request.onComplete({.value = true});
}

}
