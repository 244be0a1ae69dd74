/*
 * Declares a window on the three-pack base that adds the gem balance and fills a panel per pack.
 */
#pragma once

#include "gui/windows/offers/OfferDragonWindow.h"

namespace quenbrook {

class UserOfferSaleNP;

// Three bundles to choose from.
class OfferBuyItems3Window : public OfferThreePacksWindow {
public:
    static void of(UserOfferSaleNP& offer, OfferBuy buy);

    OfferBuyItems3Window(Ref<Clip> content, UserOfferSaleNP& offer, OfferBuy buy);

protected:
    void onMade() override;
};

}
