#pragma once

namespace quenbrook::server {

class Offer;
struct Call;

// An offer of five levels on one place, with a chest behind the last. A lost level throws back by one.

bool canBeginSeries(const Call& call);
void beginSeries(Call& call, Offer& offer);
// Gives the place its own level back.
void endSeries(Call& call, const Offer& offer);

// The level of the series that the request is about, or 0: a place may be played without it.
int seriesLevel(Call& call, int place);
int seriesMode(Call& call);
// After that level.
void moveSeries(Call& call, bool isWon);

}
