#include "server/rules/Adventures.h"

#include "platform/base/Text.h"
#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Quests.h"
#include "server/rules/Rewards.h"

#include <algorithm>
#include <cmath>

namespace quenbrook::server {

namespace {

constexpr double DAY = 86400;
constexpr double MOON_PERIOD = 29.530588853 * DAY;
// On the 21st of January 2000.
constexpr double FULL_MOON = 948430800;
constexpr double HALF_WEEK = 3.5 * DAY;
// Without any id, or with that of an adventure that is over, the client would lock all of them up to
// level 30.
constexpr int NO_ADVENTURE = -1;
// Lists of ids
constexpr auto ACTIVE = "active_box";
constexpr auto DONE = "done_box";

std::string chestKey(int adventure)
{
    return "rwrd_box_" + std::to_string(adventure);
}

int lineOf(const Call& call, const Value& adventure)
{
    return call.content.entry("quests", adventure["start_quest"].toInt())["grp"].toInt();
}

int lastQuestAfter(const Call& call, int quest)
{
    for (int next = quest; next > 0; next = call.content.entry("quests", quest)["next"].toInt())
        quest = next;
    return quest;
}

// Puts the adventure into a list that the client reads, or takes it out.
void mark(Call& call, const char* list, const Value& adventure, bool isIn)
{
    const std::string id = adventure["id"].toText();
    const std::string kept = call.player.get("quests", list).text().value_or("");
    std::vector<std::string> ids = kept.empty() ? std::vector<std::string>() : split(kept, ",");
    std::erase(ids, id);
    if (isIn)
        ids.push_back(id);
    call.player.set("quests", list, join(ids, ","));
}

// The fair comes again, whether or not its last chest was opened.
int chestsOf(const Call& call, int adventure)
{
    return call.player.get("quests", chestKey(adventure)).toInt();
}

void follow(Call& call, const Value& adventure)
{
    const int64_t end = endOfMoonWeek(call.now);
    const int first = adventure["start_quest"].toInt();
    const int last = lastQuestAfter(call, first);
    call.player.set("quests", "active_time_box", NO_ADVENTURE);
    if (end == 0) {
        mark(call, ACTIVE, adventure, false);
        if (!isFinished(call, last))
            closeLine(call, last);
    }
    if (end == 0 || call.player.level() < adventure["level"].toInt())
        return;
    if (int64_t{call.player.note("moon").toUint()} != end) {
        call.player.setNote("moon", end);
        mark(call, DONE, adventure, false);
        beginLine(call, first, end);
    }
    if (!isFinished(call, last) || chestsOf(call, adventure["id"].toInt()) > 0)
        call.player.set("quests", "active_time_box", adventure["id"]);
}

}

int64_t endOfMoonWeek(int64_t now)
{
    const double moons = std::round((static_cast<double>(now) - FULL_MOON) / MOON_PERIOD);
    const double full = FULL_MOON + moons * MOON_PERIOD;
    return std::abs(static_cast<double>(now) - full) < HALF_WEEK ? static_cast<int64_t>(full + HALF_WEEK) : 0;
}

void followMoon(Call& call)
{
    for (const Value& adventure : call.content.entries("quest_box"))
        if (adventure["stime"].isSet())
            follow(call, adventure);
}

void beginAdventure(Call& call, int quest)
{
    for (const Value& adventure : call.content.entries("quest_box"))
        if (adventure["start_quest"].toInt() == quest)
            mark(call, ACTIVE, adventure, true);
}

void endAdventure(Call& call, int line)
{
    for (const Value& adventure : call.content.entries("quest_box"))
        if (const int id = adventure["id"].toInt(); lineOf(call, adventure) == line)
            call.player.set("quests", chestKey(id), chestsOf(call, id) + 1);
}

void openAdventureChest(Call& call, int adventure)
{
    const int chests = chestsOf(call, adventure);
    if (chests == 0)
        throw Refused("this adventure has no chest for the player");
    const Value record = call.content.entry("quest_box", adventure);
    call.player.set("quests", chestKey(adventure), chests > 1 ? Value(chests - 1) : Value(""));
    // That of last month's fair doesn't end this month's.
    if (isFinished(call, lastQuestAfter(call, record["start_quest"].toInt()))) {
        mark(call, DONE, record, true);
        mark(call, ACTIVE, record, false);
    }
    giveBundle(call, record["rwrd"].toInt());
}

}
