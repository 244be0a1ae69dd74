#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

class Offer;
struct Call;

// Which offers a player has. The calendar has a row of runs for each slot; the first that is on, fits the
// player and wasn't seen yet takes it.

// At the start: after a clock that was ahead.
void bringOffersToPresent(Call& call);
// Ends what is over and begins what is due.
void followCalendar(Call& call);
void startOffer(Call& call, int id, int64_t end, const Value& changes = {});
void endOffer(Call& call, Offer& offer);
// Its prize was paid or its pack bought: it doesn't come again in this run.
void finishOffer(Call& call, Offer& offer);

// What is sold for real money: more of it while some offers run, and those that sell it end.
int bonusOfOffers(Call& call, const Value& pack);
void finishSales(Call& call, int pack);

// Some open a window by themselves when the game starts. They do so once a day: after later logins they come
// with the first level.
void holdOpeners(Call& call, const Value& user);
void tellHeldOffers(Call& call);

// In a prize 1111 stands for a part of its collection that the player lacks.
Value withMissingParts(Call& call, const Value& prize);

}
