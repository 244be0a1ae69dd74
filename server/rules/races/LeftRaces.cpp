#include "server/rules/races/LeftRaces.h"

#include "server/actions/Call.h"
#include "server/rules/races/Race.h"
#include "server/rules/races/RacePrizes.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr auto LEFT = "racesLeft";

bool isSame(const Value& one, const Value& other)
{
    return one["id"].equalsLoosely(other["id"]) && one["cmmnt"].equalsLoosely(other["cmmnt"]);
}

// All that he has entered and not been paid for, but this one.
std::vector<Value> entriesBeside(const Call& call, const Value& entry)
{
    std::vector<Value> others = call.player.note(LEFT).values();
    others.push_back(call.player.note(RACE_ENTERED));
    std::erase_if(others, [&](const Value& other) { return !other.isPresent() || isSame(other, entry); });
    return others;
}

Value entryOf(const Race& race, int64_t community)
{
    return Value::record({{"id", race.id}, {"cmmnt", community}});
}

void keep(Call& call, const Value& last, const std::vector<Value>& left)
{
    const Value entries = Value::list();
    for (const Value& entry : left)
        entries.add(entry);
    call.player.setNote(RACE_ENTERED, last);
    call.player.setNote(LEFT, left.empty() ? Value() : entries);
}

}

bool isPaidElsewhere(const Call& call, const Race& race, int64_t community)
{
    return std::ranges::any_of(entriesBeside(call, entryOf(race, community)), [&](const Value& other) {
        const std::optional<Race> first = Race::find(call.store, other["id"].toInt());
        return first && first->time().week == race.time().week &&
               isWinner(first->member(other["cmmnt"].toInt(), call.id));
    });
}

void noteEntry(Call& call, const Race& race, int64_t community)
{
    const Value entry = entryOf(race, community);
    keep(call, entry, entriesBeside(call, entry));
}

Value entryFor(Call& call, int64_t community)
{
    const Value last = call.player.note(RACE_ENTERED);
    if (last["cmmnt"].toInt() == community)
        return last;
    const std::vector<Value> left = call.player.note(LEFT).values();
    const auto own = std::ranges::find_if(
        left, [community](const Value& entry) { return entry["cmmnt"].toInt() == community; });
    if (own == left.end())
        return {};
    keep(call, *own, entriesBeside(call, *own));
    return *own;
}

void payLeftRaces(Call& call)
{
    Value last = entryFor(call, call.player.get("cmmnt", "id").toInt());
    const std::vector<Value> left = entriesBeside(call, last);
    if (left.empty())
        return;
    std::vector<Value> running;
    for (const Value& entry : left) {
        const std::optional<Race> race = Race::find(call.store, entry["id"].toInt());
        if (race && call.now < race->time().end)
            running.push_back(entry);
        else if (race)
            takeAllPrizes(call, *race, entry["cmmnt"].toInt());
    }
    if (!last.isPresent() && !running.empty()) {
        last = running.back();
        running.pop_back();
    }
    keep(call, last, running);
}

}
