#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

class Offer;
struct Call;
struct LevelResult;

// What offers ask for, and how levels bring them on.

// The goal is reached: the offer stays until its prize is taken.
bool isReached(Call& call, const Offer& offer);
// Of a "dm" offer, from 1: it pays on the way, too.
bool isStepReached(const Offer& offer, int step);
// {item: count} of all reached steps that weren't paid yet. They count as paid then.
Value takeSteps(Offer& offer);

// After a level that was won. Those of diplings count for some offers only.
void countWinForOffers(Call& call, const LevelResult& result, int mode);
void countFightForOffers(Call& call, const LevelResult& result);

}
