#include "game/gameObjects/GameObjectColorBombXMini.h"

#include "game/combinations/BlastSets.h"

namespace quenbrook {

GameObjects GameObjectColorBombXMini::getDestroyObjects(const GameFieldMatrix& matrix,
                                                        const Position& position) const
{
    static constexpr GameConst::Step CORNERS[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
    return BlastSets::atOffsets(matrix, position, CORNERS, getCombinationType());
}

}
