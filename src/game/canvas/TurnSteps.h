#pragma once

#include "game/logic/LogicOperationAddNewObjects.h"
#include "game/logic/LogicOperationUpdateBelt.h"
#include "game/logic/LogicOperationUpdateCageGenerators.h"
#include "game/logic/LogicOperationUpdateChainGenerators.h"
#include "game/logic/LogicOperationUpdateCheesecakes.h"
#include "game/logic/LogicOperationUpdateColorChangers.h"
#include "game/logic/LogicOperationUpdateDisplayCases.h"
#include "game/logic/LogicOperationUpdateMilk.h"
#include "game/logic/LogicOperationUpdateObjectBreakers.h"
#include "game/logic/LogicOperationUpdatePieceSwapper.h"
#include "game/logic/LogicOperationUpdateRabbits.h"
#include "game/logic/LogicOperationUpdateSpinners.h"
#include "game/logic/LogicOperationUpdateTimerBombs.h"

namespace quenbrook {

// The steps that remember what they did this turn and so live as long as the level: the refill, the timer
// bombs and the mechanics that act once the board has come to rest.
class TurnSteps {
public:
    explicit TurnSteps(GameFieldCanvas& canvas);

    // Tries the mechanics in their order. True when one has acted that moves pieces: it goes on with the
    // cascade by itself, and the others get their turn at the next rest.
    bool runMechanics();

    // Marks them as done for this turn, but for display cases and new monsters.
    void setUpdated();
    // A shuffle takes the place of what timer bombs and monsters would do.
    void onShake();
    void onTurnFinish();

    const Ref<LogicOperationAddNewObjects> refill;
    const Ref<LogicOperationUpdateTimerBombs> timerBombs;
    const Ref<LogicOperationUpdateColorChangers> colorChangers;
    const Ref<LogicOperationUpdateSpinners> spinners;
    const Ref<LogicOperationUpdateBelt> belts;
    const Ref<LogicOperationUpdatePieceSwapper> swappers;
    const Ref<LogicOperationUpdateRabbits> rabbits;
    const Ref<LogicOperationUpdateDisplayCases> displayCases;
    const Ref<LogicOperationUpdateCheesecakes> cheesecakes;
    const Ref<LogicOperationUpdateMilk> milk;
    const Ref<LogicOperationUpdateObjectBreakers> breakers;
    const Ref<LogicOperationUpdateCageGenerators> cageGenerators;
    const Ref<LogicOperationUpdateChainGenerators> chainGenerators;

private:
    bool updateColorChangers();
    bool updateSpinners();
    bool updateBelts();
    bool updateSwappers();
    bool updateRabbits();
    bool updateDisplayCases();
    void updateCheesecakes();
    void updateMilk();
    void updateBreakers();
    void updateCageGenerator();
    void updateChainGenerator();

    void onRabbitsShown();
    Callback<> destroyNext();

    GameFieldCanvas& canvas;
};

}
