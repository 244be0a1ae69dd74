#include "controllers/FortuneWheelController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void FortuneWheelController::onMade()
{
    notBuiltYet("FortuneWheelController");
}

void FortuneWheelController::showWindow()
{
    notBuiltYet("FortuneWheelController.showWindow");
}

}
