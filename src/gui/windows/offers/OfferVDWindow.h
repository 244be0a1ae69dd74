/*
 * Declares a gems screen that differs from its base just in what the constructor passes up.
 */
#pragma once

#include "gui/windows/offers/OfferBonusScreen.h"

namespace quenbrook {

class UserOfferVD;

// For lovers.
class OfferVDWindow : public OfferGemsScreen {
public:
    static void of(UserOfferVD& offer, OfferBuy buy);

    OfferVDWindow(UserOfferVD& offer, OfferBuy buy);
};

}
