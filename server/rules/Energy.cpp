#include "server/rules/Energy.h"

#include "server/player/Player.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

// What came back, at most the limit.
int returned(const Player& player, int64_t now)
{
    const int64_t elapsed = std::max<int64_t>(now - int64_t{player.get("energy").toUint()}, 0);
    const int64_t period = std::max(player.get("tmenrg").toInt(), 1);
    return static_cast<int>(std::min<int64_t>(elapsed / period, player.get("maxenrg").toInt()));
}

// Keeps the seconds that have passed toward the next point, unless the energy is full.
void setReturned(Player& player, int count, int64_t now)
{
    const int limit = player.get("maxenrg").toInt();
    const int64_t period = player.get("tmenrg").toInt();
    const int64_t elapsed = now - int64_t{player.get("energy").toUint()};
    const int64_t begun = elapsed < limit * period ? elapsed % period : 0;
    player.set("energy", now - begun - std::min(count, limit) * period);
}

}

int energyOf(const Player& player, int64_t now)
{
    return returned(player, now) + player.get("addenrg").toInt();
}

void bringEnergyToPresent(Player& player, int64_t now)
{
    if (int64_t{player.get("energy").toUint()} > now)
        player.set("energy", now);
}

void takeEnergy(Player& player, int count, int64_t now)
{
    if (energyOf(player, now) < count)
        throw Refused("not enough energy");
    const int fromReturned = std::min(count, returned(player, now));
    setReturned(player, returned(player, now) - fromReturned, now);
    if (count > fromReturned)
        presentEnergy(player, fromReturned - count);
}

void returnEnergy(Player& player, int count, int64_t now)
{
    setReturned(player, returned(player, now) + count, now);
}

void presentEnergy(Player& player, int count)
{
    player.set("addenrg", player.get("addenrg").toInt() + count);
}

void setEnergyPeriod(Player& player, int period, int64_t now)
{
    const int count = returned(player, now);
    const int64_t before = std::max(player.get("tmenrg").toInt(), 1);
    const int64_t elapsed = std::max<int64_t>(now - int64_t{player.get("energy").toUint()}, 0);
    // The next point is as far on its way as it was.
    const int64_t begun = count < player.get("maxenrg").toInt() ? elapsed % before * period / before : 0;
    player.set("tmenrg", period);
    player.set("energy", now - int64_t(count) * period - begun);
}

}
