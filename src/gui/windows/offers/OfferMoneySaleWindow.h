/*
 * Declares the one-pack window of a currency offer; `of` makes and shows it, and `onMade` fills
 * it.
 */
#pragma once

#include "gui/windows/offers/OfferDragonWindow.h"

namespace quenbrook {

class UserOfferMoneySale;

// A currency for less.
class OfferMoneySaleWindow : public OfferOnePackWindow {
public:
    static void of(UserOfferMoneySale& offer, OfferBuy buy);

    OfferMoneySaleWindow(UserOfferMoneySale& offer, OfferBuy buy);

protected:
    void onMade() override;
};

}
