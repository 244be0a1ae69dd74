/*
 * Declares a gems screen that takes its pack from the offer.
 */
#pragma once

#include "gui/windows/offers/OfferBonusScreen.h"

namespace quenbrook {

class UserOfferMD;

// In spring.
class OfferMDWindow : public OfferGemsScreen {
public:
    static void of(UserOfferMD& offer, OfferBuy buy);

    OfferMDWindow(UserOfferMD& offer, OfferBuy buy);
};

}
