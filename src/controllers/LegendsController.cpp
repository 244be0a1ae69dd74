#include "controllers/LegendsController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void LegendsController::onMade()
{
    notBuiltYet("LegendsController");
}

}
