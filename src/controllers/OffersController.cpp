#include "controllers/OffersController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OffersController::onMade()
{
    notBuiltYet("OffersController");
}

}
