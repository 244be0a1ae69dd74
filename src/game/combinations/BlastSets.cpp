/*
 * Turns the shape of a blast into the list of main pieces it reaches. One way walks a table of
 * offsets around a centre, the other steps in one direction until the board ends. Both take a
 * piece only if it accepts the combination type passed in, so the same shape can give different
 * lists for different types.
 */
#include "game/combinations/BlastSets.h"

#include "game/cells/GameFieldMatrix.h"

#include <cstdlib>

namespace quenbrook {

const std::array<GameConst::Step, 13> BlastSets::DIAMOND_2 = {{{0, -2},
                                                               {-1, -1},
                                                               {0, -1},
                                                               {1, -1},
                                                               {-2, 0},
                                                               {-1, 0},
                                                               {0, 0},
                                                               {1, 0},
                                                               {2, 0},
                                                               {-1, 1},
                                                               {0, 1},
                                                               {1, 1},
                                                               {0, 2}}};

// Row y is 7 - 2|y| cells wide, which gives 1 + 3 + 5 + 7 + 5 + 3 + 1 = 25 and fills the array
// exactly. Another radius needs another array size, as the writes through next are not checked.
const std::array<GameConst::Step, 25> BlastSets::DIAMOND_3 = [] {
    std::array<GameConst::Step, 25> offsets;
    size_t next = 0;
    for (int y = -3; y <= 3; ++y)
        for (int x = -3 + std::abs(y); x <= 3 - std::abs(y); ++x)
            offsets[next++] = {x, y};
    return offsets;
}();

// A shape may hang over the edge, since places off the board give no piece.
GameObjects BlastSets::atOffsets(const GameFieldMatrix& matrix, const Position& position,
                                 std::span<const GameConst::Step> offsets, int combinationType)
{
    GameObjects pieces;
    for (const GameConst::Step& offset : offsets) {
        GameObject* piece = matrix.getObject(position.getGameX() + offset.x, position.getGameY() + offset.y);
        if (piece && piece->isCanBeDestroyedByBomb(combinationType))
            pieces.push_back(Ref(piece));
    }
    return pieces;
}

// Appends, so that several rays can share one list. A cell without a piece does not end the ray,
// only a place without a cell does; a step of {0, 0} would therefore never end.
void BlastSets::addRay(GameObjects& pieces, const GameFieldMatrix& matrix, const Position& position,
                       GameConst::Step step, int combinationType)
{
    int x = position.getGameX() + step.x;
    int y = position.getGameY() + step.y;
    for (; matrix.getCell(x, y); x += step.x, y += step.y) {
        GameObject* piece = matrix.getObject(x, y);
        if (piece && piece->isCanBeDestroyedByBomb(combinationType))
            pieces.push_back(Ref(piece));
    }
}

}
