#include "server/rules/races/RaceBoard.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Waits.h"
#include "server/rules/races/Racers.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int SLOTS = 12;
// The first letter is a Cyrillic one.
constexpr auto COOLDOWN = "\u0441ooldown";

bool isAlike(const Value& one, const Value& other)
{
    return one["type"].equalsLoosely(other["type"]) && one["its"].equalsLoosely(other["its"]);
}

int restOf(const Call& call, int league)
{
    return call.content.entry("races_leagues", league)[COOLDOWN].toInt();
}

void fill(Call& call, const Value& slots, const std::string& slot, int64_t from)
{
    std::vector<Value> tasks = call.content.table("race_tasks").values();
    std::erase_if(tasks, [&](const Value& task) {
        return std::ranges::any_of(slots.values(),
                                   [&](const Value& offered) { return isAlike(task, offered); });
    });
    slots.set(slot, drawTask(tasks, call.random).deepCopy().set("tm", from));
}

}

void layOutBoard(Call& call, const Value& community)
{
    const Value slots = Value::record();
    for (int slot = 1; slot <= SLOTS; ++slot)
        fill(call, slots, std::to_string(slot), call.now);
    community.set("slots", slots);
}

void renewSlot(Call& call, const Value& community, int league, const std::string& slot)
{
    fill(call, community["slots"], slot, call.now + restOf(call, league));
}

bool bringBoardToPresent(Call& call, const Value& community, int league)
{
    bool hasChanged = false;
    for (const Value& slot : community["slots"].values()) {
        const int64_t kept = slot["tm"].toUint();
        const int64_t moment = broughtBack(kept, call.now, restOf(call, league));
        hasChanged = hasChanged || moment != kept;
        slot.set("tm", moment);
    }
    return hasChanged;
}

int priceToOpen(const Call& call, const Value& slot, int league)
{
    const Value rules = call.content.entry("races_leagues", league);
    const int64_t left = std::max<int64_t>(slot["tm"].toUint() - call.now, 0);
    const int64_t rest = std::max(restOf(call, league), 1);
    return static_cast<int>((left * rules["money2"].toInt() + rest - 1) / rest);
}

}
