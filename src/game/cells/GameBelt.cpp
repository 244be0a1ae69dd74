/*
 * Finds the next cell on a conveyor ring by a linear search that wraps round at the end, and tests
 * whether all the pieces on it can ride.
 */
#include "game/cells/GameBelt.h"

#include <algorithm>

namespace quenbrook {

GameCell* GameBelt::getToCell(const GameCell& fromCell) const
{
    auto found = std::find_if(cells.begin(), cells.end(),
                              [&](const Ref<GameCell>& cell) { return cell == &fromCell; });
    if (found == cells.end())
        return nullptr;
    return ++found == cells.end() ? cells.front().get() : found->get();
}

bool GameBelt::isActive() const
{
    return std::all_of(cells.begin(), cells.end(), [](const Ref<GameCell>& cell) {
        return !cell->getObject() || cell->getObject()->isMovableForBelt(*cell);
    });
}

}
