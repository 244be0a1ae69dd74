/*
 * Declares the three-pack window of a currency offer; its constructor takes ready content, and
 * `of` needs just the offer.
 */
#pragma once

#include "gui/windows/offers/OfferDragonWindow.h"

namespace quenbrook {

class UserOfferSaleNP;

// Three sizes of a currency.
class OfferMoneySale3Window : public OfferThreePacksWindow {
public:
    static void of(UserOfferSaleNP& offer, OfferBuy buy);

    OfferMoneySale3Window(Ref<Clip> content, UserOfferSaleNP& offer, OfferBuy buy);

protected:
    void onMade() override;
};

}
