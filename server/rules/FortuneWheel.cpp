#include "server/rules/FortuneWheel.h"

#include "server/actions/Call.h"
#include "server/content/Content.h"
#include "server/rules/Offer.h"
#include "server/rules/Offers.h"
#include "server/rules/QuestTasks.h"
#include "server/rules/Rewards.h"
#include "server/rules/Waits.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

constexpr int SLOTS = 12;
constexpr int HIGHEST_JACKPOT = 300;
constexpr auto SLOT_OF_MOVES = "item:6";
constexpr auto FIVE_MOVES = "121:1";

Value rulesOf(const Call& call, const Offer& wheel)
{
    return call.content.entry("actions", wheel.id());
}

// It grows with time.
int jackpotOf(const Call& call, const Offer& wheel)
{
    const Value rules = rulesOf(call, wheel);
    const int64_t grown = (call.now - wheel["jackpot_time"].toUint()) / rules["jackpot_tick"].toInt();
    return static_cast<int>(std::min<int64_t>(rules["jackpot_start_cnt"].toInt() + grown, HIGHEST_JACKPOT));
}

// Each ticket stands for an equal share of the wait.
void payForSpin(Call& call, Offer& wheel)
{
    const Value rules = rulesOf(call, wheel);
    const int64_t wait = rules["free_time"].toInt();
    const int64_t left = wheel["free_tm"].toUint() - call.now;
    if (left <= 0)
        return wheel.set("free_tm", call.now + wait);
    const int64_t tickets = (left * rules["ticket_cnt"].toInt() + wait - 1) / wait;
    call.player.take(rules["ticket"].toInt(), static_cast<int>(tickets));
}

int winJackpot(Call& call, Offer& wheel)
{
    const int jackpot = jackpotOf(call, wheel);
    wheel.set("last_jackpot_cnt", jackpot);
    wheel.set("jackpot_time", call.now);
    wheel.set("in_row", 0);
    wheel.tell("jackpot_win", 1);
    return jackpot;
}

int gemsWon(Call& call, Offer& wheel, int first)
{
    const int before = wheel.count("in_row");
    if (before >= 2)
        return winJackpot(call, wheel);
    wheel.set("in_row", before + 1);
    return before == 0 ? first : rulesOf(call, wheel)["rwrd2_cnt"].toInt();
}

}

void prepareWheel(Call& call)
{
    Offer wheel = Offer::ofType(call, "wf");
    if (!wheel.isRunning())
        return;
    for (const auto& [field, value] : call.content.entry("action", wheel.id()).entries())
        if (field.starts_with("item:"))
            wheel.set(field, withMissingParts(call, value));
    const Value rules = rulesOf(call, wheel);
    wheel.set("free_tm", broughtBack(wheel["free_tm"].toUint(), call.now, rules["free_time"].toInt()));
    // What the client shows grows without an end.
    const int64_t longest =
        int64_t{HIGHEST_JACKPOT - rules["jackpot_start_cnt"].toInt()} * rules["jackpot_tick"].toInt();
    wheel.set("jackpot_time",
              std::clamp<int64_t>(wheel["jackpot_time"].toUint(), call.now - longest, call.now));
}

void putMovesOnWheel(Call& call, bool isLevelRunning)
{
    Offer wheel = Offer::ofType(call, "wf");
    if (wheel.isRunning())
        wheel.set(SLOT_OF_MOVES, isLevelRunning ? Value(FIVE_MOVES)
                                                : call.content.entry("action", wheel.id())[SLOT_OF_MOVES]);
}

void spin(Call& call, Offer& wheel)
{
    payForSpin(call, wheel);
    const int slot = call.random.whole(1, SLOTS);
    wheel.set("win_slot", slot);
    wheel.set("item_slot", slot);
    const ValueEntry won = itemsIn(wheel["item:" + std::to_string(slot)]).entries().front();
    const int item = Value(won.key).toInt();
    if (item == GEMS) {
        call.player.give(item, gemsWon(call, wheel, won.value.toInt()));
    } else {
        wheel.set("in_row", 0);
        // The client uses moves at once.
        if (call.content.entry("items", item)["type"].text() != "addmoves")
            call.player.give(item, won.value.toInt());
    }
    countTask(call, "play_lottery");
}

}
