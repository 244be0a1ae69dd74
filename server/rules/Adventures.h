#pragma once

#include <cstdint>

namespace quenbrook::server {

struct Call;

// Side stories with a chest at their end. One of them runs in the weeks of the full moon only.

// Looks at the moon, when somebody enters the game.
void followMoon(Call& call);
// If this quest is an adventure's first.
void beginAdventure(Call& call, int quest);
// Its chest waits as soon as the last quest of its line is done.
void endAdventure(Call& call, int line);
// Refused when it doesn't wait.
void openAdventureChest(Call& call, int adventure);

// When the week around a full moon ends, or 0 outside of it.
int64_t endOfMoonWeek(int64_t now);

}
