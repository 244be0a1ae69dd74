/*
 * Checks what a player wants to do about membership, letters and roles, and passes it on to
 * UserCommunity. A refusal shows its reason and returns before anything is sent. Membership itself
 * is not switched here: the window follows the news of it, while the callbacks refresh letters and
 * pages. Accepting an invite takes two steps, a fresh search for the community and then a decision
 * on what it found.
 */
#include "core/Game.h"
#include "global/GameTimer.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/community/OrderInfoView.h"
#include "gui/windows/community/OrderInvitesView.h"
#include "gui/windows/community/OrderParticipantInfoView.h"
#include "gui/windows/community/OrderWindow.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "staticData/StaticData.h"
#include "staticData/community/CommunitiesData.h"
#include "userData/UserData.h"
#include "userData/community/CommunitiesBySearch.h"
#include "userData/community/UserChat.h"
#include "userData/community/UserCommunity.h"

// Who belongs to which community, and as what.

namespace quenbrook {

namespace {

constexpr int MINUTE = 60;

void refuse(const std::string& reason)
{
    InfoWindow::ofOk($("not_available"), reason);
}

bool isFull(int members)
{
    // With a maximum of 50, a community of 49 has room and one of 50 has none.
    return members >= Game::getStaticData()->getCommunityesData()->getMaxCount();
}

bool isFull(const Community& community)
{
    // Counts the valid participants only, not everyone on record.
    return isFull(static_cast<int>(community.getPartisipants()->getValidAll().size()));
}

// Not a silent test: it tells the player when the level is too low, so it belongs after the other
// refusals, right before the action.
bool isLevelEnough(const Community& community)
{
    if (Game::getUser()->getLevel() >= community.getMinLevel())
        return true;
    InfoWindow::ofOk($("attention"), $("community_level_low"));
    return false;
}

}

void OrderWindow::createCommunity(const Community& community)
{
    // The news of it open its page.
    UserCommunity::init(community, {});
}

void OrderWindow::updateCommunity(const Community& edited)
{
    // Goes by way of the bookmark, so that the page gets its onSelect as well.
    UserCommunity::updating(edited, Callback(this, [this] { onBookmarkClick(BOOKMARK_ORDER); }));
}

// In and out

void OrderWindow::onOrderEnterClick(const Community& community)
{
    const std::string mine = Game::getUser()->getCommunityId();
    // This has to come before the next check, which turns away everybody who has a community and
    // would leave members no way out.
    if (!mine.empty() && mine == community.getId())
        return askToLeave(mine);
    if (!mine.empty())
        return refuse($("community_attention_enter"));
    if (isFull(community))
        return refuse($("community_attention_full"));
    if (community.getTypeId() == Community::TYPE_EVERYONE)
        return enter(community);
    // What is open neither to everyone nor to requests can be entered by invite only.
    if (community.getTypeId() != Community::TYPE_REQUEST)
        return refuse($("community_invite_attention"));

    const uint32_t lockedUntil = community.getPartisipants()->getTtlForUid(Game::getUser()->getUid());
    if (const int wait = GameTimer::secondsUntil(lockedUntil); wait > 0) {
        // No wait is told as less than a minute: 20 seconds are shown as 60, while 200 stay 200.
        const std::string time = TextFormating::getCharNumericTime(std::max(wait, MINUTE), false);
        return refuse($("community_denied_request", time));
    }
    if (isLevelEnough(community))
        askToJoin(community.getId());
}

void OrderWindow::askToLeave(const std::string& id)
{
    // The lock is taken when the player agrees, not while the question is open. The inner callback
    // does nothing but hold it until the exit is answered.
    auto leave = [this, id] { UserCommunity::exit(id, Callback(this, [lock = lockSearchUpdate()] {})); };
    InfoWindow::ask($("attention"), $("community_exit_commit"), Callback(this, leave));
}

void OrderWindow::enter(const Community& community)
{
    if (isLevelEnough(community))
        Game::getUser()->getUserCommunity()->enter(community.getId(),
                                                   Callback(this, &OrderWindow::onNewMessage));
}

void OrderWindow::askToJoin(const std::string& id)
{
    auto tell = [] {
        // Whom the guild had invited it takes in at once.
        if (Game::getUser()->getCommunityId().empty())
            InfoWindow::ofOk($("community_request_title"), $("community_request_attention"));
    };
    UserCommunity::request(id, Callback(this, tell));
}

// Letters

void OrderWindow::onRequestAnswer(int answer, const std::string& uid)
{
    const Community* mine = Game::getUser()->getUserCommunity()->getCommunity();
    // Only accepting needs room, so a full community can still refuse requests.
    if (answer == UserCommunity::ACCEPT && mine && isFull(*mine))
        return refuse($("community_attention_full"));
    // The letter goes whatever the answer is, and before the result is known.
    Game::getUser()->getChat()->removeRequest(uid);
    auto tell = [this, answer, uid] {
        // Asked for again, because the community may have changed since the answer was sent.
        const Community* community = Game::getUser()->getUserCommunity()->getCommunity();
        const bool hasCome = community && community->getPartisipants()->getPartyValidById(uid);
        if (answer == UserCommunity::ACCEPT && !hasCome)
            InfoWindow::ofOk($("attention"), $("invite_error_2"));
        onNewMessage();
    };
    UserCommunity::requestAnswer(answer, uid, Callback(this, tell));
}

void OrderWindow::onInviteAnswer(int answer, const CommunityBySearch& community)
{
    if (!Game::getUser()->getCommunityId().empty())
        return refuse($("community_attention_enter"));
    // Copied, since it is needed after the search, when the reference may no longer hold.
    const std::string id = community.getId();
    // A refusal needs no fresh data and is sent at once.
    if (answer != UserCommunity::ACCEPT)
        return answerInvite(answer, id);
    // Its own words may be old. It stays until it can be answered.
    UserCommunity::search("#" + id,
                          Callback(this, [this, id, lock = Game::touchLock()] { acceptInvite(id); }));
}

void OrderWindow::acceptInvite(const std::string& id)
{
    // Looks in the results of the search just made. If the community is not among them, the invite
    // is dropped and no answer is sent.
    const CommunityBySearch* community = Game::getUser()->getCommunitiesBySearch()->getById(id);
    if (!community)
        return forgetInvite(id);
    // The community takes requests, so the invite is replaced by a request of the player's own.
    if (community->getType() == Community::TYPE_REQUEST) {
        forgetInvite(id);
        return askToJoin(id);
    }
    // Here the invite is kept, so the player can try again once there is room.
    if (isFull(community->getCount()))
        return refuse($("community_attention_full"));
    answerInvite(UserCommunity::ACCEPT, id);
}

void OrderWindow::answerInvite(int answer, const std::string& id)
{
    forgetInvite(id);
    UserCommunity::inviteAnswer(id, answer, Callback(this, &OrderWindow::onNewMessage));
}

void OrderWindow::forgetInvite(const std::string& id)
{
    // Taken out of the data first, so that the page is told when the invite is already gone.
    Game::getUser()->getChat()->removeInvite(id);
    invitesPage->onNewInviteRequest();
}

// Roles

void OrderWindow::onOrderParticipantInfoKickClick(CommunityParticipant& participant)
{
    // Returns to the community's page, as the participant shown is no longer a member.
    setPartyRole(participant, CommunityParticipant::ROLE_KICK,
                 Callback(this, &OrderWindow::onOrderParticipantInfoBackClick));
}

void OrderWindow::onOrderParticipantInfoChangeRoleClick(CommunityParticipant& participant, int role)
{
    // The Ref keeps the participant alive until the answer comes, even if the list of members lets
    // go of it.
    auto show = [this, changed = Ref(&participant), role] {
        // The server tells all members, this one included, but only then.
        changed->setRole(role);
        participantPage->updateByParticipant(changed.get());
    };
    setPartyRole(participant, role, Callback(this, show));
}

void OrderWindow::setPartyRole(const CommunityParticipant& participant, int role, Callback<> onDone)
{
    // Nothing is sent for members of other communities or for a role already held, and onDone does
    // not run then.
    if (!participant.inMyOrder() || participant.getRole() == role)
        return;
    // Holds copies of all it needs, because it may run only after the question below is answered.
    auto send = [uid = participant.getUid(), role, onDone] {
        UserCommunity::setPartyRole(uid, role, onDone);
    };
    // Handing over the lead is the one change that is asked about first.
    if (role != CommunityParticipant::ROLE_LEADER)
        return send();
    InfoWindow::ask($("attention"), $("set_main_role_attention"), Callback(this, send));
}

}
