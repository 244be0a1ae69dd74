#include "controllers/ChangeModeController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ChangeModeController::onMade()
{
    notBuiltYet("ChangeModeController");
}

void ChangeModeController::showWindow(UserMap& userMap, MapMode* needMode, UserQuestTask* task,
                                      Callback<> onShown)
{
    notBuiltYet("ChangeModeController.showWindow", std::move(onShown));
}

}
