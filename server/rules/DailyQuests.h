#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

class Offer;
struct Call;

// An offer of five days with three small quests each. Quests, days and the whole week have prizes.

void beginDay(Call& call, Offer& offer, int day);
// The next one, once the last was paid and midnight has passed.
void followDays(Call& call, Offer& offer);
void closeDay(Call& call, const Offer& offer);

// For a quest of this line: {item: count}. None when the offer has no such.
Value dailyPrize(Call& call, int line);
// Anything of what the offer promises.
bool isDailyPrizeWaiting(const Call& call, const Offer& offer);
// "day_rwrd" or "5day_rwrd"; refused unless it waits.
void payDay(Call& call, Offer& offer, const std::string& prize);

}
