#pragma once

#include "game/logic/LogicOperation.h"
#include "game/logic/info/ObjectChanges.h"

namespace quenbrook {

class Item;

// Counts the timer bombs down at the end of a turn. It records the new counters; the animation writes them.
class LogicOperationUpdateTimerBombs : public LogicOperation {
public:
    explicit LogicOperationUpdateTimerBombs(GameFieldCanvas& gameField) : LogicOperation(gameField) {}

    LogicOperationResult run() override;
    // Instead of the countdown, every bomb gets the item's value more.
    LogicOperationResult onTimerBoostUse(const Item& item);

    const std::vector<ObjectChangeState>& getChangedTimerBombs() const { return changedTimerBombs; }
    // One has gone off.
    bool wasBooom() const { return boom; }

    // Nothing is counted in this turn any more.
    void setUpdated() { updated = true; }
    void onTurnFinish();

protected:
    LogicOperationResult addToAll(int moves);

private:
    bool boom = false;
    bool updated = false;
    std::vector<ObjectChangeState> changedTimerBombs;
};

}
