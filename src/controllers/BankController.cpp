#include "controllers/BankController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void BankController::onMade()
{
    notBuiltYet("BankController");
}

}
