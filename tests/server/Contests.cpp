#include "tests/server/Contests.h"

#include "platform/base/Text.h"
#include "platform/data/Amf3.h"
#include "server/player/Player.h"
#include "tests/server/ModelPlayer.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int DUEL_COINS = 6;
constexpr int BISCUITS = 10;
// What somebody keeps who wishes for something big.
constexpr int POCKET_MONEY = 300;

// All points with the last of the duel's moves.
std::string duelReport(const Value& level, int turns, int score)
{
    const Value totals = Value::list();
    for (int move = 0; move <= turns; ++move)
        totals.add(move < turns ? 0 : score);
    const Value report = Value::record({{"lid", level["id"]},
                                        {"rse", 2},
                                        {"mvpst", turns},
                                        {"scoreByMoves", totals},
                                        {"itemsByMoves", Value::list()}});
    return std::string(textOf(Amf3::encode(Value::record({{"sts", Value::list({report})}}))));
}

// A little above or below what the opponent brought home.
int scoreAgainst(const Value& run, bool isWon)
{
    int theirs = 0;
    for (const Value& level : run.values())
        if (const std::vector<Value> scores = level["scs"].values(); !scores.empty())
            theirs += scores.back().toInt() - scores.front().toInt();
    return isWon ? theirs * 3 : theirs / 4;
}

}

bool Contests::fightDuel(bool isWon)
{
    constexpr int level = 9, price = 10;
    if (player.level() < level)
        return false;
    player.act("joinpvproom");
    const bool isFree = int64_t{player.user["league"]["tm"].toUint()} <= player.now;
    if (!isFree && player.count(DUEL_COINS) < price)
        return false;
    const Value duel = player.act("pvpstart", isFree ? Variables{} : Variables{{"pay", "1"}})["league"];
    if (!duel.isPresent())
        return false;
    const int score = scoreAgainst(duel["lr"], isWon);
    player.act("pvpend", {{"sc", std::to_string(score)}},
               duelReport(duel["ld"][0], duel["lt"]["turns"].toInt(), score));
    return true;
}

bool Contests::claimDuelRoom()
{
    const Value room = player.user["league"]["room_data"];
    if (!room.isPresent() || int64_t{room["tm"].toUint()} > player.now)
        return false;
    player.act("pvprwrd");
    player.user["league"].remove("room_data");
    return true;
}

bool Contests::foundGuild()
{
    const Value rules = player.content.catalogue("cmmnt");
    if (player.user["cmmnt"]["id"].isSet() || player.level() < rules["min_level"]["val"].toInt() ||
        player.count(COINS) < rules["init_price"]["its"]["1"]["cnt"].toInt() + POCKET_MONEY)
        return false;
    player.act("cmmntinit", {{"type", "1"}, {"level", "9"}, {"img", "1:2:3:4"}, {"lang", "en"}},
               "name=Night Shift&desc=");
    return true;
}

Value Contests::times() const
{
    for (const auto& [week, time] : player.world["reces"]["time"].entries())
        if (int64_t{time["stime"].toUint()} <= player.now && int64_t{time["etime"].toUint()} > player.now)
            return time.deepCopy().set("week", week);
    return {};
}

Value Contests::taskField(const std::string& name, int number) const
{
    return player.world["cmmnt"]["tasks"]["tsk:" + name + ":" + player.id() + ":" + std::to_string(number)];
}

int Contests::tasksTaken() const
{
    return player.world["cmmnt"]["tasks"]["tsk:num:" + player.id()].toInt();
}

bool Contests::isTaskRunning() const
{
    const int last = tasksTaken();
    return last > 0 && !taskField("end", last).isSet() &&
           int64_t{taskField("tm", last).toUint()} > player.now;
}

bool Contests::followRace()
{
    if (!player.user["cmmnt"]["id"].isSet() || !times().isPresent())
        return false;
    if (enterRace())
        return true;
    const int last = tasksTaken();
    const bool isDone =
        last > 0 && !taskField("end", last).isSet() &&
        taskField("prg", last).toInt() >= Value(split(taskField("its", last).toText(), ":").back()).toInt();
    if (!isDone)
        return !isTaskRunning() && takeTask();
    player.act("cmmnttskend");
    return true;
}

bool Contests::isInRace() const
{
    return int64_t{player.world["reces"]["data"]["etm"].toUint()} > player.now &&
           player.world["cmmnt"]["tasks"].has("tsk:buy:" + player.id());
}

bool Contests::enterRace()
{
    if (isInRace())
        return false;
    // Nothing of the last one counts any more.
    player.world["reces"].remove("data");
    player.world["cmmnt"].remove("tasks");
    racer = "1";
    for (const Value& pet : player.content.entries("race_animals"))
        if (player.user["ranim"]["id:" + pet["id"].toText()].toInt() > 0)
            racer = pet["id"].toText();
    player.act("cmmntraceinit", {{"tid", times()["week"].toText()}, {"aid", racer}});
    return true;
}

bool Contests::takeTask()
{
    const Value race = player.world["reces"]["data"];
    const Value rules = player.content.entry("races_leagues", player.world["cmmnt"]["tasks"]["lid"].toInt());
    if (tasksTaken() >= rules["max_user_tasks"].toInt())
        return false;
    const std::string guild = ":" + player.user["cmmnt"]["id"].toText() + ":";
    for (int slot = 1; slot <= rules["max_tasks"].toInt(); ++slot) {
        const std::string end = guild + std::to_string(slot);
        const int type = race["type" + end].toInt();
        // Stars, pieces and experience come with any level.
        const bool comesAnyway = type == 2 || type == 4 || type == 5;
        if (!comesAnyway || race["lv" + end].toInt() > player.level() ||
            int64_t{race["tm" + end].toUint()} > player.now)
            continue;
        player.act("cmmnttskinit", {{"id", std::to_string(slot)},
                                    {"its", race["its" + end].toText()},
                                    {"type", std::to_string(type)}});
        return true;
    }
    return false;
}

bool Contests::claimRace()
{
    const Value race = player.world["reces"]["data"], tasks = player.world["cmmnt"]["tasks"];
    if (!race["etm"].isSet() || int64_t{race["etm"].toUint()} > player.now ||
        !tasks.has("tsk:buy:" + player.id()) || tasks["rwrd:r:end:" + player.id()].isSet())
        return false;
    player.act("cmmntgenrwrd");
    if (tasks.has("rwrd:r:" + player.id()) && !tasks["rwrd:r:end:" + player.id()].isSet())
        player.act("cmmntrwrd");
    std::vector<std::string> choice;
    while (tasks.has("rwrd:t:" + std::to_string(choice.size() + 1) + ":" + player.id()))
        choice.emplace_back("1");
    if (!choice.empty())
        player.act("cmmntrwrdthr", {{"its", join(choice, "|")}});
    return true;
}

bool Contests::buyPet()
{
    for (const Value& pet : player.content.entries("race_animals")) {
        const std::string id = pet["id"].toText();
        const int price = pet["its"]["1"]["cnt"].toInt();
        if (player.user["ranim"]["id:" + id].toInt() > 0)
            continue;
        if (player.count(COINS) < price + POCKET_MONEY)
            return false;
        player.act("raceaniminit", {{"id", id}});
        return true;
    }
    return false;
}

Value Contests::petField(const std::string& name, const std::string& pet, const std::string& discipline) const
{
    return player.user["ranim"][join({name, pet, discipline}, ":")];
}

bool Contests::isRacePet(const std::string& pet) const
{
    return racer == pet && isInRace();
}

// The least trained first, as long as there are biscuits.
bool Contests::trainPet()
{
    Variables chosen;
    int lowest = 10, price = 0;
    for (const Value& pet : player.content.entries("race_animals")) {
        const std::string id = pet["id"].toText();
        if (player.user["ranim"]["id:" + id].toInt() <= 0)
            continue;
        for (const std::string& discipline : pet["upgrade"].keys()) {
            if (int64_t{petField("tm", id, discipline).toUint()} > player.now)
                return false;
            const int present = std::max(1, petField("lvl", id, discipline).toInt());
            if (isRacePet(id) || present >= lowest)
                continue;
            lowest = present;
            price = pet["upgrade"][discipline]["levels"][present + 1]["its"]["1"]["cnt"].toInt();
            chosen = {{"id", id}, {"type", discipline}};
        }
    }
    if (chosen.empty() || player.count(BISCUITS) < price)
        return false;
    player.act("raceanimupgr", chosen);
    return true;
}

}
