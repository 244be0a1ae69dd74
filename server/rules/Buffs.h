#pragma once

#include "platform/base/Value.h"

#include <cstdint>
#include <string_view>

namespace quenbrook::server {

class Player;
struct Call;

// Advantages that last for a time. A player has one of each kind.
void startBuff(Call& call, const Value& item, int count);
// Nobody is offered a second one while one runs, but the store may bring it late. Both are paid: the better
// one then lasts as long as the two.
void startVip(Call& call, const Value& item, int count);
// What the active ones add, as a part of the whole: 0.5 is half as much again.
double gemBonus(const Player& player, int64_t now);
double moneyBonus(const Player& player, int64_t now);
double experienceBonus(const Player& player, int64_t now);
// Energy comes back sooner while a buff says so.
void updateEnergyPeriod(Call& call);
// Whatever ended since the player's last action counts only until then.
void endEnergyBuffs(Call& call);

// Moves and boosts that come with each level for nothing: {item: count}.
Value boostsOfBuffs(const Call& call);

}
