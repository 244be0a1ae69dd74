#pragma once

#include "game/logic/LogicOperation.h"

namespace quenbrook {

// Base of the mechanics that act at most once in a turn, when the board has come to rest. They live as long
// as the level.
class TurnOperation : public LogicOperation {
public:
    // It has acted in this turn, or must not.
    bool wasUpdated() const { return updated; }
    void setUpdated() { updated = true; }
    virtual void onTurnFinish() { updated = false; }

protected:
    using LogicOperation::LogicOperation;

    LogicOperationResult finish(bool hasChanged)
    {
        return result = hasChanged ? LogicOperationResult::SUCCESS : LogicOperationResult::NONE;
    }

    bool updated = false;
};

}
