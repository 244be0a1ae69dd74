#pragma once

#include <cstdint>

namespace quenbrook::server {

struct Call;

// Each week the best of every board win a prize, and whoever shone brightest becomes a legend. Made-up players
// take part.
enum class Board { EXPERIENCE = 1, RAINBOWS, CHESTS, DIPLINGS, DUELS, COINS };

void countOnBoard(Call& call, Board board, int64_t count = 1);

// Leaders, legends and what the player has won, as a game learns them at its start and after a week's end.
void tellBoards(Call& call);
// The best of one board and the player's own place. Refused when there is no such board.
void tellBoard(Call& call, int board);

// Refused when there is nothing to claim.
void payPlace(Call& call, int board);
void payLegend(Call& call);

}
