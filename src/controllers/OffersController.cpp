#include "controllers/OffersController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OffersController::startTimer()
{
    notBuiltYet("OffersController.startTimer");
}

void OffersController::showOfferOnLevel(int)
{
    notBuiltYet("OffersController.showOfferOnLevel");
}

void OffersController::onStart()
{
    notBuiltYet("OffersController.onStart");
}

void OffersController::checkOnStart()
{
    notBuiltYet("OffersController.checkOnStart");
}

void OffersController::resetIdleTime()
{
    notBuiltYet("OffersController.resetIdleTime");
}

void OffersController::onToArea(UserMap*, bool)
{
    notBuiltYet("OffersController.onToArea");
}

bool OffersController::onLose(UserMap*, Callback<>)
{
    notBuiltYet("OffersController.onLose");
    return false;
}

}
