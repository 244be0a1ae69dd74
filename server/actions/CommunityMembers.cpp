#include "platform/base/Text.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/community/Company.h"
#include "server/community/Invitations.h"
#include "server/community/Lines.h"
#include "server/community/Membership.h"
#include "server/community/People.h"
#include "server/content/Content.h"
#include "server/rules/Items.h"
#include "server/store/Store.h"

#include <algorithm>

// Who belongs to a community: coming, going, ranks, and finding people for it.

namespace quenbrook::server {

namespace {

constexpr int ACCEPTED = 1;
constexpr size_t MOST_INVITED_AT_ONCE = 30;
// More than anybody would answer. The oldest give way.
constexpr size_t MOST_REQUESTS = 50;
// A note of the players who were suggested last, {uid: 1}.
constexpr auto SUGGESTED = "suggested";

Community wantedCommunity(Call& call, const char* variable)
{
    const std::optional<Community> community = Community::find(call, call.number(variable));
    if (!community)
        throw Refused("there is no such community");
    return *community;
}

void checkLevel(const Call& call, const Community& community)
{
    if (call.player.level() < community.data()["lvl"].toInt())
        throw Refused("the player's level is too low for the community");
}

void exclude(Call& call, const Community& own, int64_t member, int role)
{
    letGo(call, own, member, roleChanged(call.now, member, role, EXCLUDED, call.id));
    notify(call, member, Notice::EXCLUDED, own);
}

}

void enterCommunity(Call& call)
{
    const Community community = wantedCommunity(call, "id");
    if (community.entry() != Entry::EVERYBODY)
        throw Refused("the community isn't open to everybody");
    checkLevel(call, community);
    takeIn(call, community, call.id, happened(call.now, Happened::CAME_IN, call.id));
}

void leaveCommunity(Call& call)
{
    letGo(call, communityAs(call, MEMBER), call.id, happened(call.now, Happened::WENT_OUT, call.id));
}

void askToJoin(Call& call)
{
    const Community community = wantedCommunity(call, "id");
    // Who was invited needs nobody's word any more.
    if (isInvited(call.player, community.id))
        return takeIn(call, community, call.id, happened(call.now, Happened::CAME_INVITED, call.id));
    if (community.entry() != Entry::BY_REQUEST || communityOf(call) ||
        community.lockedUntil(call.id, call.now) > call.now)
        throw Refused("the player can't ask to join");
    checkLevel(call, community);
    const std::string key = Community::key("r:", call.id);
    const Value changes = Value::record({{key, call.now}});
    if (const std::vector<int64_t> waiting = community.requesters(); waiting.size() >= MOST_REQUESTS) {
        const std::string oldest = Community::key("r:", waiting.front());
        community.data().remove(oldest);
        changes.set(oldest, 0);
    }
    community.data().set(key, call.now);
    tellChange(call, community, changes);
    if (isMadeUp(call, community.leader()))
        call.player.setNote("asked", Value::record({{"id", community.id}, {"tm", call.now}}));
}

void answerRequest(Call& call)
{
    const Community own = communityAs(call, ELDER);
    const int64_t player = call.number("ruid");
    const std::string key = Community::key("r:", player);
    if (!own.data().has(key))
        throw Refused("the player hasn't asked to join");
    bool hasCommunity = false;
    changePlayer(call, player,
                 [&](const Player& other, const Value&) { hasCommunity = other.get("cmmnt")["id"].isSet(); });
    if (call.number("r") == ACCEPTED && !hasCommunity)
        return takeIn(call, own, player, happened(call.now, Happened::WAS_ACCEPTED, player, call.id));
    own.data().remove(key);
    if (!hasCommunity) {
        own.lock(player, call.now);
        notify(call, player, Notice::DENIED, own);
    }
    tellChange(call, own, Value::record({{key, 0}}));
}

void inviteToCommunity(Call& call)
{
    const Community own = communityAs(call, ELDER);
    std::vector<std::string> players = split(call.text("fuid"), ",");
    players.resize(std::min(players.size(), MOST_INVITED_AT_ONCE));
    const Value refusals = Value::record();
    for (const std::string& uid : players) {
        const InviteError error = uid.empty() ? InviteError::NONE : invite(call, own, Value(uid).toInt());
        if (error != InviteError::NONE)
            refusals.set(uid,
                         Value::record({{"cmmnt", Value::record({{"error", static_cast<int>(error)}})}}));
    }
    call.reply.set("users", refusals);
}

void answerInvitation(Call& call)
{
    const int64_t id = call.number("ruid");
    if (!isInvited(call.player, id))
        throw Refused("nobody has invited the player");
    const std::optional<Community> community = Community::find(call, id);
    if (call.number("r") == ACCEPTED && community)
        takeIn(call, *community, call.id, happened(call.now, Happened::CAME_INVITED, call.id));
    else
        forgetInvitation(call.player, id);
}

void changeRole(Call& call)
{
    const Community own = communityAs(call, SECOND);
    const int64_t member = call.number("fid");
    const int from = own.roleOf(member);
    const int to = call.number("role");
    const int mine = own.roleOf(call.id);
    const bool ranksBelowMe = member != call.id && from > mine;
    const bool isRole = to == EXCLUDED || (to >= LEADER && to <= MEMBER);
    // Only a leader makes others equal, or hands over.
    if (!ranksBelowMe || !isRole || (mine != LEADER && to != EXCLUDED && to <= mine))
        throw Refused("the player's role doesn't allow it");
    if (to == EXCLUDED)
        return exclude(call, own, member, from);
    if (to == from)
        return;
    own.setRole(member, to);
    const Value changes = Value::record({{Community::key("p:", member), to}});
    if (to == LEADER) {
        own.setRole(call.id, SECOND);
        changes.set(Community::key("p:", call.id), SECOND);
    }
    tellChange(call, own, changes, roleChanged(call.now, member, from, to, call.id));
}

// Finding people

// The first list is free. Who pays sees others than before, or keeps the gem.
void findRandomPlayers(Call& call)
{
    const bool isPaid = call.number("it") == 1;
    const Value seen = isPaid ? call.player.note(SUGGESTED) : Value();
    const Value users = suggestPlayers(call, call.number("lvl"), call.text("lang"), seen);
    call.reply.set("users", users);
    if (users.size() == 0)
        return;
    if (isPaid)
        pay(call, call.content.catalogue("cmmnt")["frnd_refresh"]["its"], 1);
    const Value shown = Value::record();
    for (const std::string& uid : users.keys())
        shown.set(uid, 1);
    call.player.setNote(SUGGESTED, shown);
}

void findPlayerByCode(Call& call)
{
    const std::string code = call.text("scode");
    const int64_t player = playerOfCode(code);
    const Value found = Value::record();
    if (const Value card = player == 0 ? Value() : cardOf(call, player); card.isPresent()) {
        const Player known(call.store.loadPlayer(player), Value::record());
        found.set(code, card.set("inv", isInvited(known, call.player.get("cmmnt", "id").toInt()) ? 1 : 0));
    }
    call.reply.set("users", found);
}

void tellFriendCode(Call& call)
{
    call.player.set("scode", friendCodeOf(call.id));
}

}
