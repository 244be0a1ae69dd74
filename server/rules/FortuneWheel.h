#pragma once

namespace quenbrook::server {

class Offer;
struct Call;

// The wheel of fortune: free once a day, for tickets before that. Gems pay more each time that they come in a
// row, and the third time it is the jackpot.

// When somebody enters the game.
void prepareWheel(Call& call);
// While a level runs one slot holds moves for it.
void putMovesOnWheel(Call& call, bool isLevelRunning);
void spin(Call& call, Offer& wheel);

}
