#pragma once

#include <cstdint>

namespace quenbrook::server {

class Player;

// Energy comes back with time, up to a limit. What players get as a present lies on top and stays.
//
// The record holds the moment at which the returning part was empty; spending moves it forward.
int energyOf(const Player& player, int64_t now);
// Mends a record from a time when the machine's clock was ahead: nothing would come back until it is there
// again.
void bringEnergyToPresent(Player& player, int64_t now);
// Refused when the player has less. Takes what comes back by itself before the present.
void takeEnergy(Player& player, int count, int64_t now);
void returnEnergy(Player& player, int count, int64_t now);
void presentEnergy(Player& player, int count);
// Seconds until a point is back.
void setEnergyPeriod(Player& player, int period, int64_t now);

}
