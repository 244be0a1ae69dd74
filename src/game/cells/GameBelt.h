#pragma once

#include "game/cells/GameCell.h"

namespace quenbrook {

// One conveyor ribbon: a ring of cells in the order of its movement.
class GameBelt : public Counted {
public:
    void push(Ref<GameCell> cell) { cells.push_back(std::move(cell)); }
    // The last cell leads back to the first. None when the cell isn't on the ribbon.
    GameCell* getToCell(const GameCell& fromCell) const;
    // It stands still while it carries a piece that can't ride.
    bool isActive() const;
    const std::vector<Ref<GameCell>>& getCells() const { return cells; }

private:
    std::vector<Ref<GameCell>> cells;
};

}
