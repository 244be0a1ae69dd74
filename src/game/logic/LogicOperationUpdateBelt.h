/*
 * Declares the turn step that moves belts; its movedInfo is filled by run(), read through
 * getMovedInfo() and emptied by onTurnFinish(), so it must be read before the turn ends.
 */
#pragma once

#include "game/logic/TurnOperation.h"
#include "game/logic/info/ObjectsMovedInfo.h"

namespace quenbrook {

class GameBelt;

// Every belt moves its pieces on by a cell.
class LogicOperationUpdateBelt : public TurnOperation {
public:
    explicit LogicOperationUpdateBelt(GameFieldCanvas& gameField) : TurnOperation(gameField) {}

    LogicOperationResult run() override;
    const ObjectsMovedInfo& getMovedInfo() const { return movedInfo; }
    void onTurnFinish() override;

private:
    void move(const GameBelt& belt);
    void logDropDowns(const std::string& when) const;

    ObjectsMovedInfo movedInfo;
};

}
