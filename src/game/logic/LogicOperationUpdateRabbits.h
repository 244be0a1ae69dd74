#pragma once

#include "game/logic/LogicOperation.h"
#include "game/logic/info/ObjectDestroyInfo.h"
#include "game/logic/info/ObjectsAddedInfo.h"
#include "game/logic/info/ObjectsMovedInfo.h"

namespace quenbrook {

// Monsters climb a cell with each turn, leave at the top of their column, and new ones come in.
class LogicOperationUpdateRabbits : public LogicOperation {
public:
    explicit LogicOperationUpdateRabbits(GameFieldCanvas& gameField);

    LogicOperationResult run() override;
    bool getResultMovedUp() const { return resultMovedUp; }

    const ObjectsAddedInfo& getAdded() const { return added; }
    const DestroyInfos& getDestroyed() const { return destroyed; }
    const ObjectsMovedInfo& getMovedInfo() const { return moveObjects; }
    void clearMoved() { moveObjects.clear(); }

    // None climbs in this turn any more.
    void onTryMovedUp() { wasTryMovedUp = true; }
    void onTurnFinish();

private:
    bool leaveAtTop();
    bool moveUp();
    bool climb(GameCell& cell);
    bool addNewMonster();
    bool isMonsterDue() const;

    bool wasTryMovedUp;
    bool wasTryAddedNewMonster = false;
    bool resultMovedUp = false;
    // Turns in which they could climb.
    int movesAfterLastSpawnMonster = 0;
    ObjectsAddedInfo added;
    DestroyInfos destroyed;
    ObjectsMovedInfo moveObjects;
};

}
