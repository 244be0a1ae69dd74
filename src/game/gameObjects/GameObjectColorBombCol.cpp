/*
 * Leaves the choice of pieces to `CombinationBuilder`, handing it the cell the blast starts from
 * and this bomb's own code.
 */
#include "game/gameObjects/GameObjectColorBombCol.h"

#include "game/combinations/CombinationBuilder.h"

namespace quenbrook {

GameObjects GameObjectColorBombCol::getDestroyObjects(const GameFieldMatrix& matrix,
                                                      const Position& position) const
{
    return CombinationBuilder::getColBombObjects(matrix, position, getCombinationType());
}

}
