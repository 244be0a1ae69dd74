#include "controllers/ShopController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ShopController::onMade()
{
    notBuiltYet("ShopController");
}

}
