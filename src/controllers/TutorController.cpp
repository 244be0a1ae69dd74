#include "controllers/TutorController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void TutorController::onGameStart()
{
    notBuiltYet("TutorController.onGameStart");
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

}
