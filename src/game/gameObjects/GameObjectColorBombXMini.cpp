/*
 * Takes only the four corner cells, one step away, where the full diagonal bomb sends rays, and
 * builds its own art.
 */
#include "game/gameObjects/GameObjectColorBombXMini.h"

#include "game/combinations/BlastSets.h"
#include "game/gameObjects/PieceArt.h"

namespace quenbrook {

GameObjects GameObjectColorBombXMini::getDestroyObjects(const GameFieldMatrix& matrix,
                                                        const Position& position) const
{
    static constexpr GameConst::Step CORNERS[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
    return BlastSets::atOffsets(matrix, position, CORNERS, getCombinationType());
}

Ref<Clip> GameObjectColorBombXMini::getContent()
{
    // The chip's name is built from the colour here, not taken from `getBaseAnimClassName` as in
    // the base class.
    const std::string color = std::to_string(getColor());
    return PieceArt::holding(PieceArt::entering("bomb_x_" + color), "gameobject_" + color);
}

}
