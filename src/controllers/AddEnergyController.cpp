#include "controllers/AddEnergyController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void AddEnergyController::showWindow(int need)
{
    notBuiltYet("AddEnergyController.showWindow");
}

}
