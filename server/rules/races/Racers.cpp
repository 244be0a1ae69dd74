#include "server/rules/races/Racers.h"

#include "platform/base/Random.h"
#include "platform/base/Text.h"
#include "server/content/Content.h"

#include <algorithm>
#include <cmath>

namespace quenbrook::server {

namespace {

constexpr int PETS = 4;

// The same each time for the same race and player.
Random chanceOf(const Race& race, int64_t who)
{
    return Random(static_cast<uint64_t>(race.id * 1000003 + who));
}

// Which part of their tasks the made-up members of a community do.
double effortOf(const Value& rules, const Race& race, int64_t community)
{
    const double least = rules["least"].toReal(), most = rules["most"].toReal();
    return (least + (most - least) * chanceOf(race, community).next()) / 100;
}

Value doneTask(const Value& drawn, int64_t time)
{
    return Value::record({{"tm", time + drawn["time"].toInt()},
                          {"time", drawn["time"]},
                          {"rwrd", drawn["rwrd"]},
                          {"type", drawn["type"]},
                          {"its", drawn["its"]},
                          {"prg", countOf(drawn)},
                          {"end", 1}});
}

// One after the other, all through the race.
Racer madeUpRacer(const Content& content, const Race& race, int64_t player, double count, int64_t now)
{
    const Value rules = content.table("race_rivals")[race.league()];
    Racer racer = {player, static_cast<int>(player % PETS) + 1, rules["pet"].toInt(), {}};
    const RaceTime time = race.time();
    const std::vector<Value> tasks = content.table("race_tasks").values();
    Random chance = chanceOf(race, player);
    const int whole = static_cast<int>(std::lround(count));
    for (int number = 0; number < whole; ++number) {
        const double part = (number + chance.next()) / whole;
        const auto done =
            time.start + static_cast<int64_t>(part * static_cast<double>(time.end - time.start));
        const Value drawn = drawTask(tasks, chance);
        if (done <= now)
            racer.tasks.push_back(doneTask(drawn, done));
    }
    return racer;
}

}

// A made-up community is as strong as the largest one of players, though it may have fewer members.
std::vector<Racer> racersOf(const Content& content, const Race& race, int64_t community, int64_t now)
{
    const Value record = race.community(community);
    std::vector<Racer> racers;
    for (const auto& [player, member] : record["members"].entries())
        racers.push_back(
            {Value(player).toInt(), member["pet"].toInt(), member["lvl"].toInt(), member["tasks"].values()});

    std::vector<Value> company = record["company"].values();
    const int size = race.isMadeUp(community) ? race.size() : static_cast<int>(company.size());
    company.resize(std::min(company.size(), static_cast<size_t>(size)));
    const int tasks = content.entry("races_leagues", race.league())["max_user_tasks"].toInt();
    const double effort = effortOf(content.table("race_rivals")[race.league()], race, community);
    for (const Value& player : company)
        racers.push_back(madeUpRacer(content, race, player.toInt(),
                                     effort * tasks * size / static_cast<double>(company.size()), now));
    return racers;
}

int countOf(const Value& task)
{
    return Value(split(task["its"].toText(), ":").back()).toInt();
}

bool isDone(const Value& task)
{
    return !task["rm"].isSet() && task["prg"].toInt() >= countOf(task);
}

int petPercent(const Content& content, int pet, int discipline, int level)
{
    return content.entry("race_animals", pet)["upgrade"][discipline]["levels"][level]["val"].toInt();
}

int starsOf(const Value& task, int percent)
{
    const int award = task["rwrd"].toInt();
    return award + (award * percent + 50) / 100;
}

int scoreOf(const Content& content, const Race& race, int64_t community, int64_t now)
{
    int stars = 0;
    for (const Racer& racer : racersOf(content, race, community, now)) {
        const int percent = petPercent(content, racer.pet, race.time().discipline, racer.petLevel);
        for (const Value& task : racer.tasks)
            if (isDone(task))
                stars += starsOf(task, percent);
    }
    return stars;
}

int placeOf(const Content& content, const Race& race, int64_t community, int64_t now)
{
    auto rank = [&](int64_t id) { return std::pair(scoreOf(content, race, id, now), !race.isMadeUp(id)); };
    const auto own = rank(community);
    const std::vector<int64_t> all = race.communities();
    return 1 + static_cast<int>(std::ranges::count_if(all, [&](int64_t id) { return rank(id) > own; }));
}

Value drawTask(const std::vector<Value>& tasks, Random& random)
{
    std::vector<double> weights;
    for (const Value& task : tasks)
        weights.push_back(task["weight"].toReal());
    return tasks.at(random.weighted(weights));
}

}
