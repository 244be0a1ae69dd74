#include "controllers/TutorController.h"

#include "core/Game.h"
#include "userData/UserData.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

namespace {

// Below it the player is led.
constexpr int FIRST_FREE_LEVEL = 5;

}

void TutorController::onGameStart()
{
    notBuiltYet("TutorController.onGameStart");
}

void TutorController::onLevelStart(GameFieldController&)
{
    notBuiltYet("TutorController.onLevelStart");
}

Promise<> TutorController::checkMonsterTutor(AreaContainer&)
{
    notBuiltYet("TutorController.checkMonsterTutor");
    return Promise<>::resolved();
}

Promise<> TutorController::checkPhenomenTutor(UserMap* userMap)
{
    notBuiltYet("TutorController.checkPhenomenTutor");
    return Promise<>::resolved();
}

void TutorController::showWindow()
{
    notBuiltYet("TutorController.showWindow");
}

void TutorController::onGameWinWindowTutor(GameWinWindow2& window, bool isHidden)
{
    notBuiltYet("TutorController.onGameWinWindowTutor");
}

void TutorController::onRedrawQuestIcon(QuestIcon&)
{
    notBuiltYet("TutorController.onRedrawQuestIcon");
}

bool TutorController::isTutor()
{
    return Game::getUser()->getLevel() < FIRST_FREE_LEVEL;
}

void TutorController::onGameEnterWindowShow(GameEnterWindow2& window)
{
    notBuiltYet("TutorController.onGameEnterWindowShow");
}

void TutorController::onMapLockedWindowShow(MapLockedWindow2&)
{
    notBuiltYet("TutorController.onMapLockedWindowShow");
}

void TutorController::removeTutorArrow()
{
    notBuiltYet("TutorController.removeTutorArrow");
}

}
