/*
 * Holds the player's community with its news channel, and sends the player's community requests to
 * the server. Pushed or replied records enter through `updateUserCommunity`, which stores the
 * channel, settles the membership, and then passes lines, notices and invitations on to
 * `UserChat`. Joining and leaving both run through `setCommunity`, which keeps the channel
 * subscription, the chat and the bank in step. The request methods wrap their callbacks in
 * `onSuccess`, so a refused reply ends in `isRefused` and never reaches the caller.
 */
#include "userData/community/UserCommunity.h"

#include "core/Game.h"
#include "global/AMF.h"
#include "global/Settings.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/community/CommunityInviteWindow.h"
#include "localization/Localization.h"
#include "platform/base/Take.h"
#include "platform/base/Text.h"
#include "platform/controls/TextureCache.h"
#include "social/Queries.h"
#include "userData/UserData.h"
#include "userData/community/Communities.h"
#include "userData/community/UserChat.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/sockets/UserSockets.h"

namespace quenbrook {

namespace {

constexpr int CACHED_EMBLEMS = 33;
PerRun<Ref<TextureCache>> emblems{[] { return make<TextureCache>(CACHED_EMBLEMS); }};

// `done` is captured by value because the reply comes after the caller has returned. A caller that
// must undo something on refusal gets no word of it from here.
template <typename Done>
UserCommunity::OnReply onSuccess(Done done)
{
    return Callback([done](const Value& reply) {
        if (!UserCommunity::isRefused(reply))
            done(reply);
    });
}

// For callers that don't need the reply. A `Callback<>` matches both overloads equally well, and
// the plain function then wins over the template.
UserCommunity::OnReply onSuccess(const Callback<>& done)
{
    return onSuccess([done](const Value&) { done(); });
}

// The id is not part of the form: a community to be founded is sent without one, and `updating`
// passes it separately.
Queries::CommunityForm formOf(const Community& community)
{
    return {.name = community.getName(),
            .description = community.getDescription(),
            .language = community.getLanguage(),
            .emblem = community.getEmblem().getString(),
            .minLevel = community.getMinLevel(),
            .joinType = community.getTypeId(),
            .protocol = community.getProtocol()};
}

}

bool UserCommunity::isRefused(const Value& reply)
{
    // Asking has a side effect, as it may open a window, so ask once per reply. An error that
    // starts with "Err " or equals `VERSION_ERROR` opens none here but still returns true.
    if (!reply["error"].isSet())
        return false;
    const std::string error = reply["error"].toText();
    // The others have windows of their own.
    const bool isOfGuild = !error.starts_with("Err ") && error != AMF::VERSION_ERROR;
    if (isOfGuild)
        InfoWindow::ofOk($("not_available"), $("community_attention_changed"));
    return true;
}

TextureCache& UserCommunity::EMBLEM_CACHE()
{
    return **emblems;
}

// From the server

void UserCommunity::updateUserCommunity(const Value& record, bool needDispatch)
{
    const Value told = record["cmmnt"];
    if (!Settings::COMMUNITY_IS_AVAILABLE || !told.isRecord())
        return;
    // The channel has to be known before `updateMembership`, since `setCommunity` subscribes with
    // these two names.
    take(told["channels"], "name", channelName);
    take(told["channels"], "db", channelDB);
    take(told, "tm", enterTime);
    if (told["data"].isPresent())
        updateMembership(told["id"].toText());
    // Chat news comes after the membership is settled. Leaving empties the chat, so a line added
    // earlier would be lost at once.
    UserChat& chat = *Game::getUser()->getChat();
    if (told["newmsg"].isPresent())
        chat.addNewMessageInAll(told["newmsg"]);
    if (told["newcntc"].isPresent())
        chat.addNewNoticeInAll(told["newcntc"]);
    updateInvites(told);
    if (needDispatch)
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATE_COMMUNITY));
}

// The record of a community has come, which may be the player's own.
void UserCommunity::updateMembership(const std::string& id)
{
    // An empty id while a community is still held means that the player is out of it.
    const std::string mine = Game::getUser()->getCommunityId();
    if (mine.empty() && community)
        return setCommunity(nullptr);
    // The record is looked up in `Communities`, which must therefore have taken it in already;
    // when nothing is found there, the membership stays as it is. Records of other communities are
    // passed over, and a community already held is not set again.
    Community* known = mine == id ? Game::getUser()->getCommunities()->getById(id) : nullptr;
    if (known && !community)
        setCommunity(Ref(known));
}

void UserCommunity::updateInvites(const Value& record) const
{
    UserChat& chat = *Game::getUser()->getChat();
    // Times and locks stand under separate keys: "invt:12" with 500 and "invt_ttl:12" with 900
    // become one call for community "12" with 500 and 900. The lock's own key also splits into two
    // parts, but its first part is not "invt", so the loop skips it.
    for (const auto& [key, time] : record.entries()) {
        const std::vector<std::string> parts = split(key, ":");
        if (parts.size() != 2 || parts[0] != "invt")
            continue;
        if (time.equalsLoosely(""))
            chat.removeInvite(parts[1]);
        else
            chat.setNewInvite(parts[1], time.toUint(), record["invt_ttl:" + parts[1]].toUint());
    }
}

void UserCommunity::setCommunity(Ref<Community> value)
{
    // A community without a name counts as none, so setting one makes the player leave.
    if (value && value->getName().empty())
        value = nullptr;
    // `leave` clears the channel names, and so the subscription below is skipped when there is no
    // community.
    if (!value)
        leave();
    if (!channelName.empty() && !channelDB.empty())
        Game::getUser()->getSockets()->subscribe(channelDB, channelName);
    // Compared before the move, which takes the value away. Setting the same community again, or
    // none when none was held, doesn't ask for the bank.
    const bool isNews = value != community;
    community = std::move(value);
    // Some packs of the bank are for members only.
    if (isNews)
        Queries::infoBank();
}

// Undoes what belongs to a membership, except for `community` itself, which `setCommunity`
// replaces afterwards.
void UserCommunity::leave()
{
    UserData& user = *Game::getUser();
    user.forgetCommunityIds();
    // The name is needed to unsubscribe, so it is cleared after this.
    if (!channelName.empty())
        user.getSockets()->unsubscribe(channelName);
    channelName.clear();
    channelDB.clear();
    user.getChat()->reset();
    user.getGlobalRacing()->resetMyRacing();
}

int UserCommunity::getMinLevel()
{
    return *Settings::LEVEL_NEED_COMMUNITY;
}

bool UserCommunity::canInvite()
{
    // Without a community the answer is false; otherwise the community itself decides.
    const Community* mine = Game::getUser()->getUserCommunity()->getCommunity();
    return mine && mine->canInvite();
}

void UserCommunity::tryInvitePlayer(const Player& player)
{
    if (!player.isMe() && canInvite())
        CommunityInviteWindow::of(player);
}

// Communities

void UserCommunity::init(const Community& community, const Callback<>& onDone)
{
    Queries::communityInit(formOf(community), onSuccess(onDone));
}

void UserCommunity::updating(const Community& edited, OnReply onReply)
{
    Queries::communityUpdate(edited.getId(), formOf(edited), onSuccess(std::move(onReply)));
}

void UserCommunity::info(const std::string& id, const Callback<Community*>& onReply)
{
    // The reply's content is not read here: the community comes from the models, which the reply
    // must have updated by then. `onReply` has to cope with null if the id is not found.
    Queries::communityInfo(id, onSuccess([id, onReply](const Value&) {
                               onReply(Game::getUser()->getCommunities()->getById(id));
                           }));
}

void UserCommunity::search(const std::string& text, const Callback<>& onDone)
{
    Queries::communityList(text, onSuccess(onDone));
}

// Coming and going

void UserCommunity::request(const std::string& id, const Callback<>& onDone)
{
    Queries::communityRequest(id, onSuccess(onDone));
}

void UserCommunity::requestAnswer(int answer, const std::string& uid, OnReply onReply)
{
    Queries::communityRequestAnswer(answer, uid, onSuccess(std::move(onReply)));
}

void UserCommunity::invite(const std::string& uid, OnReply onReply)
{
    Queries::communityInvite(uid, onSuccess(std::move(onReply)));
}

void UserCommunity::inviteAnswer(const std::string& communityId, int answer, const Callback<>& onDone)
{
    Queries::communityInviteAnswer(communityId, answer, onSuccess(onDone));
}

void UserCommunity::enter(const std::string& id, const Callback<Community*>& onReply)
{
    // Unlike its static neighbours this one captures `this`, so the object must outlive the
    // request. `onReply` gets null if no community has been set by then.
    Queries::communityEnter(id, onSuccess([this, onReply](const Value&) { onReply(getCommunity()); }));
}

void UserCommunity::exit(const std::string& id, const Callback<>& onDone)
{
    Queries::communityExit(id, onSuccess(onDone));
}

void UserCommunity::setPartyRole(const std::string& uid, int role, const Callback<>& onDone)
{
    Queries::setPartyRole(uid, role, onSuccess(onDone));
}

}
