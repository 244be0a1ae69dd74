#include "controllers/BuffsController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void BuffsController::onMade()
{
    notBuiltYet("BuffsController");
}

}
