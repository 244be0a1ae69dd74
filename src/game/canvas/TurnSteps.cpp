#include "game/canvas/TurnSteps.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/GameFieldUpdateCageGenerators.h"
#include "game/canvas/GameFieldUpdateChainGenerators.h"
#include "game/canvas/GameFieldUpdateColorChangers.h"
#include "game/canvas/GameFieldUpdateMilk.h"
#include "game/canvas/GameFieldUpdateRabbits.h"
#include "game/gameObjects/GameCellObjectSpinner.h"
#include "game/gameObjects/GameObjectCheescake.h"

namespace quenbrook {

TurnSteps::TurnSteps(GameFieldCanvas& canvas)
    : refill(make<LogicOperationAddNewObjects>(canvas)),
      timerBombs(make<LogicOperationUpdateTimerBombs>(canvas)),
      colorChangers(make<LogicOperationUpdateColorChangers>(canvas)),
      spinners(make<LogicOperationUpdateSpinners>(canvas)),
      belts(make<LogicOperationUpdateBelt>(canvas)),
      swappers(make<LogicOperationUpdatePieceSwapper>(canvas)),
      rabbits(make<LogicOperationUpdateRabbits>(canvas)),
      displayCases(make<LogicOperationUpdateDisplayCases>(canvas)),
      cheesecakes(make<LogicOperationUpdateCheesecakes>(canvas)),
      milk(make<LogicOperationUpdateMilk>(canvas)),
      breakers(make<LogicOperationUpdateObjectBreakers>(canvas)),
      cageGenerators(make<LogicOperationUpdateCageGenerators>(canvas)),
      chainGenerators(make<LogicOperationUpdateChainGenerators>(canvas)),
      canvas(canvas)
{
}

bool TurnSteps::runMechanics()
{
    if (updateColorChangers() || updateSpinners() || updateBelts() || updateSwappers() || updateRabbits() ||
        updateDisplayCases())
        return true;
    updateCheesecakes();
    updateMilk();
    updateBreakers();
    updateCageGenerator();
    updateChainGenerator();
    return false;
}

Callback<> TurnSteps::destroyNext()
{
    return Callback(&canvas, [this] { canvas.destroyObjects(); });
}

bool TurnSteps::updateColorChangers()
{
    if (colorChangers->wasUpdated() || canvas.run(*colorChangers) != LogicOperationResult::SUCCESS)
        return false;
    GameFieldUpdateColorChangers(canvas).run(*colorChangers, destroyNext());
    return true;
}

bool TurnSteps::updateSpinners()
{
    if (spinners->wasUpdated() || canvas.run(*spinners) != LogicOperationResult::SUCCESS)
        return false;
    canvas.applyMoveObjects(&spinners->getMovedInfo(), nullptr, destroyNext(), MoveKind::Spinner);
    for (const Ref<GameCellObjectSpinner>& spinner : spinners->getUpdatedSpinners())
        spinner->spin();
    return true;
}

bool TurnSteps::updateBelts()
{
    if (belts->wasUpdated() || canvas.run(*belts) != LogicOperationResult::SUCCESS)
        return false;
    canvas.applyMoveObjects(&belts->getMovedInfo(), nullptr, destroyNext(), MoveKind::Belt);
    return true;
}

bool TurnSteps::updateSwappers()
{
    if (canvas.run(*swappers) != LogicOperationResult::SUCCESS)
        return false;
    canvas.applyMoveObjects(&swappers->getMovedInfo(), nullptr, destroyNext(), MoveKind::PieceSwapper);
    return true;
}

bool TurnSteps::updateRabbits()
{
    if (canvas.run(*rabbits) != LogicOperationResult::SUCCESS)
        return false;
    GameFieldUpdateRabbits(canvas).run(*rabbits, Callback(&canvas, [this] { onRabbitsShown(); }));
    return true;
}

void TurnSteps::onRabbitsShown()
{
    if (!rabbits->getResultMovedUp() && rabbits->getAdded().isEmpty())
        return canvas.moveAndAddNewObjects();
    canvas.applyMoveObjects(&rabbits->getMovedInfo(), nullptr, destroyNext());
    rabbits->clearMoved();
}

bool TurnSteps::updateDisplayCases()
{
    if (canvas.run(*displayCases) != LogicOperationResult::SUCCESS)
        return false;
    canvas.destroyObjects();
    return true;
}

void TurnSteps::updateCheesecakes()
{
    if (cheesecakes->wasUpdated() || canvas.run(*cheesecakes) != LogicOperationResult::SUCCESS)
        return;
    for (const ObjectChangeState& change : cheesecakes->getChanged())
        static_cast<GameObjectCheescake&>(*change.object).updateState();
}

void TurnSteps::updateMilk()
{
    if (!milk->wasUpdated() && canvas.run(*milk) == LogicOperationResult::SUCCESS)
        GameFieldUpdateMilk(canvas).run(*milk);
}

void TurnSteps::updateBreakers()
{
    if (!breakers->wasUpdated())
        canvas.run(*breakers);
}

void TurnSteps::updateCageGenerator()
{
    if (!cageGenerators->wasUpdated() && canvas.run(*cageGenerators) == LogicOperationResult::SUCCESS)
        GameFieldUpdateCageGenerators(canvas).run(*cageGenerators);
}

void TurnSteps::updateChainGenerator()
{
    if (!chainGenerators->wasUpdated() && canvas.run(*chainGenerators) == LogicOperationResult::SUCCESS)
        GameFieldUpdateChainGenerators(canvas).run(*chainGenerators);
}

void TurnSteps::setUpdated()
{
    timerBombs->setUpdated();
    rabbits->onTryMovedUp();
    colorChangers->setUpdated();
    spinners->setUpdated();
    belts->setUpdated();
    cheesecakes->setUpdated();
    milk->setUpdated();
    swappers->setUpdated();
    breakers->setUpdated();
    cageGenerators->setUpdated();
    chainGenerators->setUpdated();
}

void TurnSteps::onShake()
{
    rabbits->onTryMovedUp();
    timerBombs->setUpdated();
}

void TurnSteps::onTurnFinish()
{
    rabbits->onTurnFinish();
    refill->onTurnFinish();
    colorChangers->onTurnFinish();
    spinners->onTurnFinish();
    timerBombs->onTurnFinish();
    belts->onTurnFinish();
    cheesecakes->onTurnFinish();
    milk->onTurnFinish();
    swappers->onTurnFinish();
    breakers->onTurnFinish();
    cageGenerators->onTurnFinish();
    chainGenerators->onTurnFinish();
}

}
