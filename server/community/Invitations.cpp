#include "server/community/Invitations.h"

#include "server/actions/Call.h"
#include "server/community/Lines.h"
#include "server/community/Membership.h"
#include "server/community/People.h"

#include <charconv>

namespace quenbrook::server {

namespace {

constexpr size_t KEPT_NOTICES = 20;
// More than anybody would answer. The oldest give way.
constexpr size_t MOST_INVITATIONS = 50;
constexpr std::string_view INVITATION = "invt:";
constexpr int64_t LONGEST_INVITATION = 30 * 86400;

std::string invitationOf(int64_t community)
{
    return std::string(INVITATION) + std::to_string(community);
}

struct Waiting {
    int64_t community;
    int64_t since;
};

// The oldest first.
std::vector<Waiting> invitationsTo(const Player& player)
{
    std::vector<Waiting> invitations;
    for (const auto& [key, time] : player.get("cmmnt").entries()) {
        int64_t community = 0;
        if (!key.starts_with(INVITATION))
            continue;
        std::from_chars(key.data() + INVITATION.size(), key.data() + key.size(), community);
        invitations.push_back({community, time.toUint()});
    }
    return invitations;
}

InviteError inviteMadeUp(Call& call, const Community& community, int64_t player)
{
    if (community.roleOf(player) != NO_MEMBER)
        return InviteError::HAS_COMMUNITY;
    if (community.members().size() >= static_cast<size_t>(mostMembers(call)))
        return InviteError::OTHER;
    takeIn(call, community, player, happened(call.now, Happened::CAME_INVITED, player, call.id));
    return InviteError::NONE;
}

bool isOf(const Value& notice, Notice kind, int64_t community)
{
    return notice["type"].toInt() == static_cast<int>(kind) && notice["cmmnt"]["id"].toInt() == community;
}

}

InviteError invite(Call& call, const Community& community, int64_t id)
{
    if (isMadeUp(call, id))
        return inviteMadeUp(call, community, id);
    InviteError error = InviteError::OTHER;
    if (id != call.id)
        changePlayer(call, id, [&](Player& player, const Value&) {
            if (player.get("cmmnt")["id"].isSet())
                error = InviteError::HAS_COMMUNITY;
            else if (isInvited(player, community.id))
                error = InviteError::INVITED_ALREADY;
            else if (player.level() >= community.data()["lvl"].toInt()) {
                error = InviteError::NONE;
                if (const auto waiting = invitationsTo(player); waiting.size() >= MOST_INVITATIONS)
                    forgetInvitation(player, waiting.front().community);
                player.set("cmmnt", invitationOf(community.id), call.now);
            }
        });
    if (error == InviteError::NONE)
        notify(call, id, Notice::INVITED, community);
    return error;
}

bool isInvited(const Player& player, int64_t community)
{
    return player.get("cmmnt")[invitationOf(community)].isSet();
}

void forgetInvitation(Player& player, int64_t community)
{
    if (!isInvited(player, community))
        return;
    player.forget("cmmnt", invitationOf(community));
    player.tell("cmmnt", invitationOf(community), 0);
    Value left = Value::list();
    for (const Value& notice : player.get("cntc").values())
        if (!isOf(notice, Notice::INVITED, community))
            left.add(notice);
    player.keep("cntc", left);
}

void dropOldInvitations(Call& call)
{
    for (const auto& [community, since] : invitationsTo(call.player))
        if (call.now - since > LONGEST_INVITATION || !Community::find(call, community))
            forgetInvitation(call.player, community);
}

void notify(Call& call, int64_t id, Notice kind, const Community& community)
{
    const Value data = community.data();
    const Value known = Value::record({{"id", std::to_string(community.id)},
                                       {"nm", data["nm"]},
                                       {"img", data["img"]},
                                       {"cnt", data["cnt"]},
                                       {"tp", data["tp"]}});
    const Value sender =
        Value::record({{"un", cardOf(call, call.id)["fn"]}, {"uid", std::to_string(call.id)}});
    const Value notice = Value::record(
        {{"tm", call.now}, {"type", static_cast<int>(kind)}, {"cmmnt", known}, {"user", sender}});
    changePlayer(call, id, [&](Player& player, const Value&) {
        const std::vector<Value> held = player.get("cntc").values();
        Value kept = Value::list();
        for (size_t i = held.size() < KEPT_NOTICES ? 0 : held.size() - KEPT_NOTICES + 1; i < held.size(); ++i)
            kept.add(held[i]);
        player.keep("cntc", kept.add(notice));
        player.tell("cmmnt", "newcntc", notice);
    });
}

}
