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
// Without any id the client would lock all side stories up to level 30.
constexpr int NO_ADVENTURE = -1;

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

std::vector<std::string> doneAdventures(const Call& call)
{
    const std::string done = call.player.get("quests", "done_box").text().value_or("");
    return done.empty() ? std::vector<std::string>() : split(done, ",");
}

void follow(Call& call, const Value& adventure)
{
    const int64_t end = endOfMoonWeek(call.now);
    const int first = adventure["start_quest"].toInt();
    const int last = lastQuestAfter(call, first);
    const std::string id = adventure["id"].toText();
    call.player.set("quests", "active_time_box", NO_ADVENTURE);
    if (end == 0 && !isFinished(call, last))
        closeLine(call, last);
    if (end == 0 || call.player.level() < adventure["level"].toInt())
        return;
    call.player.set("quests", "active_time_box", adventure["id"]);
    if (int64_t{call.player.note("moon").toUint()} == end)
        return;
    call.player.setNote("moon", end);
    std::vector<std::string> done = doneAdventures(call);
    std::erase(done, id);
    call.player.set("quests", "done_box", join(done, ","));
    beginLine(call, first, end);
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
            call.player.set("quests", "active_box", adventure["id"]);
}

void endAdventure(Call& call, int line)
{
    for (const Value& adventure : call.content.entries("quest_box"))
        if (lineOf(call, adventure) == line)
            call.player.set("quests", chestKey(adventure["id"].toInt()), 1);
}

void openAdventureChest(Call& call, int adventure)
{
    const std::string chest = chestKey(adventure);
    if (!call.player.get("quests", chest).isSet())
        throw Refused("this adventure has no chest for the player");
    call.player.set("quests", chest, "");
    std::vector<std::string> done = doneAdventures(call);
    done.push_back(std::to_string(adventure));
    call.player.set("quests", "done_box", join(done, ","));
    if (call.player.get("quests", "active_box").toInt() == adventure)
        call.player.set("quests", "active_box", "");
    giveBundle(call, call.content.entry("quest_box", adventure)["rwrd"].toInt());
}

}
