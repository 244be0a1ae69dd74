#include "gui/windows/BoostAddWindowOffer2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void BoostAddWindowOffer2::of(Item& item, Callback<> onBuy, Callback<> onClose)
{
    notBuiltYet("BoostAddWindowOffer2.of", onClose);
}

}
