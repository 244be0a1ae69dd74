#include "server/rules/races/RaceReport.h"

#include "platform/base/Text.h"
#include "server/community/Membership.h"
#include "server/community/People.h"
#include "server/content/Content.h"
#include "server/rules/races/Racers.h"

namespace quenbrook::server {

namespace {

std::string textOf(int64_t number)
{
    return std::to_string(number);
}

}

std::string channelOf(const Race& race)
{
    return "race_" + textOf(race.id);
}

RaceReport::RaceReport(const Race& race, int64_t community, const Content& content, int64_t now)
    : race(race), id(community), content(content), now(now)
{
    told.set("reces", Value::record({{"data", data}}));
    told.set("cmmnt", Value::record({{"id", textOf(id)}, {"tasks", tasks}}));
}

RaceReport& RaceReport::addAll(Store& store, int64_t reader)
{
    addFrame();
    for (const int64_t other : race.communities())
        addRacers(other);
    addScores().addMembers(store);
    for (const std::string& slot : race.community(id)["slots"].keys())
        addSlot(slot);
    return addPrizes(reader);
}

RaceReport& RaceReport::addFrame()
{
    told["reces"].set("channels", Value::record({{"db", CHANNEL_SERVER}, {"name", channelOf(race)}}));
    // Clients' clocks may be a second ahead, and they ask for the results at once.
    data.set("typeid", race.time().discipline).set("etm", race.time().end + 1);
    tasks.set("lid", race.league());
    int number = 0;
    for (const int64_t other : race.communities()) {
        data.set("num:" + textOf(++number), textOf(other));
        data.set("nm:" + textOf(other), race.community(other)["nm"]);
        data.set("img:" + textOf(other), race.community(other)["img"]);
    }
    data.set("cmmnts", number);
    return *this;
}

RaceReport& RaceReport::addScores()
{
    for (const int64_t other : race.communities())
        data.set("res:" + textOf(other), scoreOf(content, race, other, now));
    return *this;
}

void RaceReport::addRacers(int64_t community)
{
    std::vector<std::string> uids, pets;
    for (const Racer& racer : racersOf(content, race, community, now)) {
        uids.push_back(textOf(racer.player));
        pets.push_back(join({uids.back(), textOf(racer.pet), textOf(racer.petLevel)}, ":"));
    }
    data.set("ru:" + textOf(community), join(uids, ":"));
    data.set("au:" + textOf(community), join(uids, ":"));
    data.set("ra:" + textOf(community), join(pets, "|"));
}

RaceReport& RaceReport::addMembers(Store& store)
{
    addRacers(id);
    std::vector<int64_t> players;
    for (const Racer& racer : racersOf(content, race, id, now)) {
        players.push_back(racer.player);
        int number = 0;
        tasks.set("tsk:num:" + textOf(racer.player), racer.tasks.size());
        for (const Value& task : racer.tasks)
            addTaskRecord(racer.player, ++number, task);
    }
    told["cmmnt"].set("users", cardsOf(store, content, players));
    return *this;
}

RaceReport& RaceReport::addTask(int64_t player, int number)
{
    const Value all = race.member(id, player)["tasks"];
    tasks.set("tsk:num:" + textOf(player), all.size());
    addTaskRecord(player, number, all[number - 1]);
    return *this;
}

void RaceReport::addTaskRecord(int64_t player, int number, const Value& task)
{
    for (const auto& [field, value] : task.entries())
        tasks.set("tsk:" + field + ":" + textOf(player) + ":" + textOf(number), value);
}

RaceReport& RaceReport::addSlot(const std::string& slot)
{
    for (const auto& [field, value] : race.community(id)["slots"][slot].entries())
        data.set(join({field, textOf(id), slot}, ":"), value);
    return *this;
}

RaceReport& RaceReport::addPrizes(int64_t player)
{
    const std::string uid = textOf(player);
    const Value member = race.member(id, player);
    if (member.isPresent())
        tasks.set("tsk:buy:" + uid, member["bought"].toInt());
    if (const Value place = race.community(id)["place"]; place.isPresent())
        tasks.set("lcalc", 1).set("rank", place);
    if (!member["marks"].isPresent())
        return *this;
    if (member["prize"].isPresent())
        tasks.set("rwrd:r:" + uid, member["prize"]);
    tasks.set("rwrd:r:end:" + uid, member["paid"].toInt());
    int number = 0;
    for (const Value& choice : member["marks"].values()) {
        const std::string mark = "rwrd:t:" + textOf(++number) + ":";
        tasks.set(mark + uid, choice).set(mark + "end:" + uid, member["chosen"].toInt());
    }
    return *this;
}

}
