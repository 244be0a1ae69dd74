#include "controllers/LegendsController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void LegendsController::onStart()
{
    notBuiltYet("LegendsController.onStart");
}

void LegendsController::showWindow()
{
    notBuiltYet("LegendsController.showWindow");
}

}
