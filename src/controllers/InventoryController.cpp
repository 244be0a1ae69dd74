#include "controllers/InventoryController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void InventoryController::onMade()
{
    notBuiltYet("InventoryController");
}

}
