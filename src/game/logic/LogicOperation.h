#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class GameFieldCanvas;

enum class LogicOperationResult {
    // The step changed the board; its records tell how.
    SUCCESS,
    // It was tried and refused.
    FAIL,
    // There was nothing to do.
    NONE
};

const char* toString(LogicOperationResult result);

// Computes one change of the board model, at once and completely, and leaves records of it that the
// animations replay. The driver runs a step once, unless the step says otherwise.
class ILogicOperation {
public:
    virtual ~ILogicOperation() = default;

    virtual LogicOperationResult run() = 0;
    // Of the last run.
    virtual LogicOperationResult getResult() const = 0;
};

class LogicOperation : public Counted, public ILogicOperation {
public:
    LogicOperationResult getResult() const override { return result; }

protected:
    explicit LogicOperation(GameFieldCanvas& gameField) : gameField(gameField) {}

    GameFieldCanvas& gameField;
    LogicOperationResult result = LogicOperationResult::NONE;
};

}
