/*
 * Declares a gems screen opened through of() with its offer and purchase callbacks.
 */
#pragma once

#include "gui/windows/offers/OfferBonusScreen.h"

namespace quenbrook {

class UserOfferBF;

// On Black Friday.
class OfferBFWindow : public OfferGemsScreen {
public:
    static void of(UserOfferBF& offer, OfferBuy buy);

    OfferBFWindow(UserOfferBF& offer, OfferBuy buy);
};

}
