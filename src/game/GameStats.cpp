#include "game/GameStats.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void GameStats::setMovesCheat(int moves)
{
    notBuiltYet("GameStats.setMovesCheat");
}

}
