#include "server/rules/Duels.h"
#include "server/actions/Actions.h"
#include "server/actions/Call.h"
#include "server/community/People.h"
#include "server/content/Content.h"
#include "server/rules/DuelRuns.h"
#include "server/rules/QuestTasks.h"
#include "server/store/Store.h"

#include <algorithm>
#include <cmath>

namespace quenbrook::server {

namespace {

constexpr int OF_A_NEWCOMER = 3;
constexpr int MOST_POINTS = 10;
constexpr int LEFT = 0;

// How a duel goes on that was begun and never reported. The game may have been closed, or have crashed.
bool isToBeRepeated(const Value& duel)
{
    return duel.isPresent() && !duel["again"].isSet();
}

// Until when the next one costs something. None while one can be repeated.
void tellFreeDuel(Call& call)
{
    call.player.set("league", "tm",
                    isToBeRepeated(call.player.note("duel")) ? Value(0) : call.player.note("duelfree"));
}

Value newDuel(Call& call)
{
    payForDuel(call);
    const int step = std::max(1, call.player.get("league", "st").toInt());
    const int turns = leagueOf(call)["st_turn"][step].toInt();
    const int played = call.player.note("duels").toInt();
    call.player.setNote("duels", played + 1);
    const Value duel = findOpponent(call, turns, played < OF_A_NEWCOMER);
    duel.set("turns", turns);
    return duel;
}

Value listOfLevels(const Call& call, const Value& duel)
{
    Value levels = Value::list();
    for (const Value& id : call.content.table("duels")[duel["course"].toInt()]["levels"].values())
        levels.add(call.content.levels().at(id.toInt()));
    return levels;
}

// A run names scores and boosts level by level; the client wants each level's together.
Value listOfResults(const Value& run, size_t levels)
{
    Value results = Value::list();
    for (size_t i = 0; i < levels; ++i)
        results.add(Value::record({{"scs", run["scs"][i]}, {"its", run["its"][i]}}));
    return results;
}

}

void joinDuels(Call& call)
{
    enterRoom(call);
    tellFreeDuel(call);
}

void startDuel(Call& call)
{
    if (!isRoomOpen(call))
        return void(call.reply.set("pvp", "end"));
    const Value begun = call.player.note("duel");
    Value duel = begun;
    if (isToBeRepeated(begun)) {
        duel = begun.deepCopy();
        duel.set("again", 1);
    } else {
        if (begun.isPresent())
            loseDuel(call);
        duel = newDuel(call);
    }
    call.player.setNote("duel", duel);
    tellFreeDuel(call);

    const Value levels = listOfLevels(call, duel);
    call.reply.set("league", Value::record({{"ud", cardOf(call, duel["player"].toInt())},
                                            {"bd", duel["run"]["bd"]},
                                            {"ld", levels},
                                            {"lr", listOfResults(duel["run"], levels.size())},
                                            {"lt", Value::record({{"turns", duel["turns"]}, {"ll", 0}})}}));
}

void endDuel(Call& call)
{
    const Value duel = call.player.note("duel"), reports = call.body()["sts"];
    if (!duel.isPresent() || reports.size() == 0)
        throw Refused("no duel was begun");
    const Value run = runOf(call, duel["course"].toInt(), reports);
    const int turns = duel["turns"].toInt();
    call.player.setNote("duel", {});
    tellFreeDuel(call);

    const bool hasLeft = reports[reports.size() - 1]["rse"].toInt() == LEFT;
    const int mine = earnedIn(reports), theirs = totalOf(duel["run"], turns);
    countTask(call, "collect_pvp_score", 0, mine);
    if (!hasLeft && run["turns"].toInt() >= turns && isPlayable(run))
        call.store.duels().add(duel["course"].toInt(), call.id, run);
    if (hasLeft || mine < theirs)
        return loseDuel(call);
    const double lead = theirs > 0 ? 10.0 * (mine - theirs) / theirs : MOST_POINTS;
    winDuel(call, std::clamp(static_cast<int>(std::ceil(lead)), 1, MOST_POINTS));
}

void claimRoom(Call& call)
{
    closeRoom(call);
}

}
