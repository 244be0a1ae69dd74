/*
 * Keeps the walled sides of a cell as one bit per direction and converts them to and from
 * one-letter codes. CODES, the direction constants and DELTA_DIRECTIONS share one order, so they
 * must change together.
 */
#include "staticData/levels/LevelCellWalls.h"

#include "game/Position.h"
#include "game/cells/GameCell.h"

#include <string_view>

namespace quenbrook {

namespace {

constexpr std::string_view CODES = "trbl";

}

LevelCellWalls::LevelCellWalls(const Value& codes)
{
    for (const Value& code : codes.values()) {
        std::string text = code.toText();
        // "b" is found at 2, which is BOTTOM. Longer codes and unknown letters are skipped without
        // an error.
        size_t direction = text.size() == 1 ? CODES.find(text[0]) : std::string_view::npos;
        if (direction != std::string_view::npos)
            addWall(static_cast<int>(direction));
    }
}

Value LevelCellWalls::toServer() const
{
    Value codes = Value::list();
    for (int direction : getAllWalls())
        codes.add(CODES.substr(static_cast<size_t>(direction), 1));
    return codes;
}

std::vector<int> LevelCellWalls::getAllWalls() const
{
    std::vector<int> result;
    for (int direction = TOP; direction <= LEFT; ++direction)
        if (isWall(direction))
            result.push_back(direction);
    return result;
}

// Only the four direct neighbours match; a diagonal, a longer distance or the cell itself gives
// -1.
int LevelCellWalls::FindDirection(int dx, int dy)
{
    for (int direction = TOP; direction <= LEFT; ++direction)
        if (DELTA_DIRECTIONS[direction].x == dx && DELTA_DIRECTIONS[direction].y == dy)
            return direction;
    return -1;
}

bool LevelCellWalls::CheckJointWalls(const GameCell* first, const GameCell* second)
{
    if (first == second || !first || !second || !first->getWalls() || !second->getWalls())
        return false;
    const Position& from = first->getPosition();
    const Position& to = second->getPosition();
    int direction = FindDirection(to.getGameX() - from.getGameX(), to.getGameY() - from.getGameY());
    // Asks only the first cell, so both orders of the arguments agree only when the wall stands on
    // both cells, as Level::getAllWalls lays it.
    return direction >= 0 && first->getWalls()->isWall(direction);
}

}
