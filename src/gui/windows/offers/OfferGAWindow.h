/*
 * Declares a bundle screen that draws its item and character from the offer.
 */
#pragma once

#include "gui/windows/offers/OfferBundleScreen.h"

namespace quenbrook {

class UserOfferGA;

// For any occasion.
class OfferGAWindow : public OfferBundleScreen {
public:
    static void of(UserOfferGA& offer, OfferBuy buy);

    OfferGAWindow(UserOfferGA& offer, OfferBuy buy);
};

}
