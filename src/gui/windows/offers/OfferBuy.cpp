/*
 * Turns onBuy into a callback without arguments by binding one window and one pack.
 */
#include "gui/windows/offers/OfferBuy.h"

#include "userData/bank/UserBankItem.h"

namespace quenbrook {

Callback<> OfferBuy::of(CommonWindow& window, UserBankItem& pack) const
{
    return Callback(&window, [onBuy = onBuy, &window, pack = Ref(&pack)] { onBuy(window, *pack); });
}

}
