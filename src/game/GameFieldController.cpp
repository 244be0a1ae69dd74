#include "game/GameFieldController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Level* GameFieldController::getLevel() const
{
    notBuiltYet("GameFieldController.getLevel");
    return nullptr;
}

void GameFieldController::onExit()
{
    notBuiltYet("GameFieldController.onExit");
}

void GameFieldController::testWin(bool needSb)
{
    notBuiltYet("GameFieldController.testWin");
}

void GameFieldController::testLose()
{
    notBuiltYet("GameFieldController.testLose");
}

}
