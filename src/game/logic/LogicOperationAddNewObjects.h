#pragma once

#include "game/logic/LogicOperation.h"
#include "game/logic/info/ObjectsAddedInfo.h"

namespace quenbrook {

class LevelObject;

// New pieces come in where the level has its sources. It lives as long as the level.
class LogicOperationAddNewObjects : public LogicOperation {
public:
    // A free cell, and the one by which its piece comes in.
    struct Place {
        GameCell* cell;
        GameCell* entry;
    };

    explicit LogicOperationAddNewObjects(GameFieldCanvas& gameField) : LogicOperation(gameField) {}

    LogicOperationResult run() override;
    // In the order of filling: the last source first, each from its deepest cell up.
    std::vector<Place> getAvailableCells(bool onlyFirst = false) const;

    const ObjectsAddedInfo& getAdded() const { return added; }
    void resetAdded() { added.clear(); }

    void onTurnFinish();
    void onDropDownDestroy() { movesAfterCollect = 0; }

private:
    GameCell* entryOf(GameCell& source) const;
    LevelObject& objectFor(const GameCell& cell);
    bool isDropDownDue(const GameCell& cell) const;

    // Turns since the last drop-down piece was collected or came in.
    int movesAfterCollect = 0;
    ObjectsAddedInfo added;
};

}
