#include "controllers/TutorController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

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

}
