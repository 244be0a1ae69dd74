#pragma once

#include "platform/base/Value.h"

namespace quenbrook::server {

class Player;
struct Call;

// Whoever went to the store at the last moment still gets what his offers and buffs added then.
constexpr int TIME_TO_PAY = 600;

// Packs that are sold for real money, as this player gets them.
Value packsFor(Call& call);
// After an offer changed them.
void tellPacks(Call& call);
// Gives what the player has paid for.
void givePack(Call& call, int pack);
// What the player has of it: the answer to his purchase may have been lost.
void tellPaidPack(Call& call, int pack);
// A daily pack pays with the first login of each day.
void payDailyPack(Call& call);

// Whoever has paid anything sees no adverts between levels any more.
bool hasPaid(const Player& player);

}
