#pragma once

#include "game/logic/TurnOperation.h"
#include "game/logic/info/ObjectChanges.h"

namespace quenbrook {

// Pieces on colour changers take another colour, when the animation writes it.
class LogicOperationUpdateColorChangers : public TurnOperation {
public:
    explicit LogicOperationUpdateColorChangers(GameFieldCanvas& gameField) : TurnOperation(gameField) {}

    LogicOperationResult run() override;
    const std::vector<ObjectChangeColor>& getChangedColors() const { return changedColors; }
    void onTurnFinish() override;

private:
    std::vector<ObjectChangeColor> changedColors;
};

}
