#include "server/community/Company.h"

#include "server/actions/Call.h"
#include "server/community/Invitations.h"
#include "server/community/Lines.h"
#include "server/community/Membership.h"
#include "server/community/People.h"
#include "server/content/Content.h"
#include "server/store/Store.h"

#include <algorithm>
#include <cstdlib>

namespace quenbrook::server {

namespace {

constexpr int64_t TIME_TO_ANSWER = 20;
constexpr size_t SUGGESTED = 5;
constexpr size_t TRIED = 40;

// Who lives here for real.
void suggestNeighbours(Call& call, int lowestLevel, const Community& community, const Value& except,
                       Value& found)
{
    for (const int64_t id : call.store.somePlayers(TRIED)) {
        if (found.size() >= SUGGESTED || id == call.id || except.has(id))
            continue;
        const Player player(call.store.loadPlayer(id), Value::record());
        if (player.level() >= std::max(lowestLevel, 1) && !player.get("cmmnt")["id"].isSet() &&
            !isInvited(player, community.id))
            found.set(id, cardOf(call, id));
    }
}

void suggestMadeUp(Call& call, int lowestLevel, const std::string& language, const Community& community,
                   const Value& except, Value& found)
{
    std::vector<Value> guilds = call.content.entries("guilds");
    call.random.shuffle(guilds);
    std::ranges::stable_partition(guilds,
                                  [&](const Value& guild) { return guild["lng"].toText() == language; });
    for (const Value& guild : guilds)
        for (const Value& member : guild["members"].values()) {
            const int64_t id = member.toInt();
            const bool isLeader = member.equalsLoosely(guild["members"][0]);
            if (found.size() < SUGGESTED && !isLeader && !except.has(id) &&
                community.roleOf(id) == NO_MEMBER &&
                call.content.entry("players", member.toInt())["level"].toInt() >= lowestLevel)
                found.set(id, cardOf(call, id));
        }
}

}

void foundMadeUpCommunities(Store& store, const Content& content)
{
    for (const auto& [id, guild] : content.table("guilds").entries())
        store.communities().addIfMissing(Value(id).toInt(), guild["nm"].toText(), Community::madeUp(guild));
}

void answerOwnRequests(Call& call)
{
    const Value asked = call.player.note("asked");
    if (!asked.isPresent() || std::abs(call.now - int64_t{asked["tm"].toUint()}) < TIME_TO_ANSWER)
        return;
    call.player.setNote("asked", {});
    const std::optional<Community> community = Community::find(call, asked["id"].toInt());
    const bool isFree = !call.player.get("cmmnt")["id"].isSet();
    if (!community || !isFree || !community->data().has(Community::key("r:", call.id)) ||
        community->members().size() >= static_cast<size_t>(mostMembers(call)))
        return;
    takeIn(call, *community, call.id,
           happened(call.now, Happened::WAS_ACCEPTED, call.id, community->leader()));
}

Value suggestPlayers(Call& call, int lowestLevel, const std::string& language, const Value& except)
{
    Value found = Value::record();
    const Community community = communityAs(call, MEMBER);
    suggestNeighbours(call, lowestLevel, community, except, found);
    suggestMadeUp(call, lowestLevel, language, community, except, found);
    return found;
}

}
