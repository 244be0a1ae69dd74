/*
 * Gathers what a star destroys by going on from star to star, and builds the star's art.
 */
#include "game/gameObjects/GameObjectBoomStar.h"

#include "game/combinations/BlastSets.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/PieceArt.h"
#include "otherutils/Utils.h"

namespace quenbrook {

GameObjects GameObjectBoomStar::getBoomDestroyObjects(const GameFieldMatrix& matrix) const
{
    GameObjects pieces;
    collect(pieces, matrix);
    return pieces;
}

// Needs a position. A piece is added before its star is followed, so when two stars reach each
// other the `contains` check ends the recursion. One shared list also keeps a piece in reach of
// several stars from being listed twice.
void GameObjectBoomStar::collect(GameObjects& pieces, const GameFieldMatrix& matrix) const
{
    for (const Ref<GameObject>& piece :
         BlastSets::atOffsets(matrix, *getPosition(), BlastSets::DIAMOND_2, CombinationType::BOMB_9)) {
        if (Utils::contains(pieces, piece))
            continue;
        pieces.push_back(piece);
        if (auto* star = dynamic_cast<GameObjectBoomStar*>(piece.get()))
            star->collect(pieces, matrix);
    }
}

Ref<Clip> GameObjectBoomStar::getContent()
{
    return PieceArt::holding(PieceArt::entering("bomb_9_" + std::to_string(color)),
                             "gameobject_" + std::to_string(color));
}

}
