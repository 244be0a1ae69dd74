#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

struct Call;

// Takes pieces of an item. Some items give one free piece in a while, as long as the player has none.
void takePieces(Call& call, int item, int count);
// At the start: after a clock that was ahead.
void bringFreePiecesToPresent(Call& call);
// Takes a piece for a level that begins.
void useBoost(Call& call, int item);
// Takes them and does what they are for.
void usePieces(Call& call, int item, int count);

// Takes a price, {any key: {id, cnt}}, several times.
void pay(Call& call, const Value& price, int times);
// How one piece of an item is sold; refused when it isn't.
Value priceForOne(const Call& call, int item);

}
