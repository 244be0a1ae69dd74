#include "controllers/BankController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void BankController::showBank(int tab, Callback<BankWindow&> onBankBuy)
{
    notBuiltYet("BankController.showBank");
}

void BankController::tryToShowTreasury()
{
    notBuiltYet("BankController.tryToShowTreasury");
}

}
