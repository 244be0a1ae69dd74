#include "global/controllers/MainController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MainController::onMade()
{
    notBuiltYet("MainController");
}

}
