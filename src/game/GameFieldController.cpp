#include "game/GameFieldController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Level* GameFieldController::getLevel() const
{
    notBuiltYet("GameFieldController.getLevel");
    return nullptr;
}

GameStats* GameFieldController::getStats() const
{
    notBuiltYet("GameFieldController.getStats");
    return nullptr;
}

GameFieldCanvas* GameFieldController::getCanvas() const
{
    notBuiltYet("GameFieldController.getCanvas");
    return nullptr;
}

GameContainer* GameFieldController::getContainer() const
{
    notBuiltYet("GameFieldController.getContainer");
    return nullptr;
}

bool GameFieldController::isFinished() const
{
    notBuiltYet("GameFieldController.isFinished");
    return false;
}

bool GameFieldController::isAllTargetsCompleted() const
{
    notBuiltYet("GameFieldController.isAllTargetsCompleted");
    return false;
}

void GameFieldController::onUserMove(const FieldChange&)
{
    notBuiltYet("GameFieldController.onUserMove");
}

void GameFieldController::onTurnStart()
{
    notBuiltYet("GameFieldController.onTurnStart");
}

void GameFieldController::onTurnFinish()
{
    notBuiltYet("GameFieldController.onTurnFinish");
}

void GameFieldController::checkFinish()
{
    notBuiltYet("GameFieldController.checkFinish");
}

void GameFieldController::delayFinish(bool)
{
    notBuiltYet("GameFieldController.delayFinish");
}

void GameFieldController::onBombBoom()
{
    notBuiltYet("GameFieldController.onBombBoom");
}

void GameFieldController::onLose(bool, bool)
{
    notBuiltYet("GameFieldController.onLose");
}

void GameFieldController::onWinCollectComplete()
{
    notBuiltYet("GameFieldController.onWinCollectComplete");
}

void GameFieldController::onCollect(GameObject&)
{
    notBuiltYet("GameFieldController.onCollect");
}

void GameFieldController::addScore(int)
{
    notBuiltYet("GameFieldController.addScore");
}

Point GameFieldController::getCollectTargetPoint(const GameObject&) const
{
    notBuiltYet("GameFieldController.getCollectTargetPoint");
    return {};
}

void GameFieldController::onBoostStartUse(Item&)
{
    notBuiltYet("GameFieldController.onBoostStartUse");
}

void GameFieldController::onBoostCancelUse()
{
    notBuiltYet("GameFieldController.onBoostCancelUse");
}

void GameFieldController::onBoostUsed(Item&, const BoostTarget&)
{
    notBuiltYet("GameFieldController.onBoostUsed");
}

Item* GameFieldController::getCurrentBoost() const
{
    notBuiltYet("GameFieldController.getCurrentBoost");
    return nullptr;
}

void GameFieldController::onExit()
{
    notBuiltYet("GameFieldController.onExit");
}

void GameFieldController::testWin(bool)
{
    notBuiltYet("GameFieldController.testWin");
}

void GameFieldController::testLose()
{
    notBuiltYet("GameFieldController.testLose");
}

}
