/*
 * Declares a window on the one-pack base, opened with a sale offer and its purchase callbacks.
 */
#pragma once

#include "gui/windows/offers/OfferDragonWindow.h"

namespace quenbrook {

class UserOfferMoneySale;

// A bundle for less.
class OfferBuyItemsWindow : public OfferOnePackWindow {
public:
    static void of(UserOfferMoneySale& offer, OfferBuy buy);

    OfferBuyItemsWindow(UserOfferMoneySale& offer, OfferBuy buy);

protected:
    void onMade() override;
};

}
