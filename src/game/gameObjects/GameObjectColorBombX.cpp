/*
 * Sends one ray along each of the four diagonal directions from the given cell and gathers what
 * they take in a single list.
 */
#include "game/gameObjects/GameObjectColorBombX.h"

#include "game/combinations/BlastSets.h"

namespace quenbrook {

GameObjects GameObjectColorBombX::getDestroyObjects(const GameFieldMatrix& matrix,
                                                    const Position& position) const
{
    GameObjects pieces;
    for (GameConst::Step step : std::initializer_list<GameConst::Step>{{-1, -1}, {1, -1}, {1, 1}, {-1, 1}})
        BlastSets::addRay(pieces, matrix, position, step, getCombinationType());
    return pieces;
}

}
