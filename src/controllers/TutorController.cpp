#include "controllers/TutorController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void TutorController::onGameStart()
{
    notBuiltYet("TutorController.onGameStart");
}

}
