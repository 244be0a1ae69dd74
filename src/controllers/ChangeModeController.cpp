#include "controllers/ChangeModeController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ChangeModeController::onMade()
{
    notBuiltYet("ChangeModeController");
}

}
