/*
 * Declares a bundle screen that also replaces how its character comes on.
 */
#pragma once

#include "gui/windows/offers/OfferBundleScreen.h"

namespace quenbrook {

class UserOfferHW;

// At Halloween.
class OfferHWWindow : public OfferBundleScreen {
public:
    static void of(UserOfferHW& offer, OfferBuy buy);

    OfferHWWindow(UserOfferHW& offer, OfferBuy buy);

protected:
    void showCharacter() override;
};

}
