#include "controllers/AddEnergyController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void AddEnergyController::onMade()
{
    notBuiltYet("AddEnergyController");
}

}
