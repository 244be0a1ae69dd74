/*
 * Opens the wheel's window and hands it back to the caller.
 */
#include "controllers/FortuneWheelController.h"

#include "gui/windows/wheel/FortuneWheelWindow2.h"

namespace quenbrook {

FortuneWheelWindow2* FortuneWheelController::showWindow()
{
    return FortuneWheelWindow2::of();
}

}
