#pragma once

#include "gui/windows/offers/OfferBonusScreen.h"

namespace quenbrook {

class ClipLoader;
class UserOfferNY;

// At New Year: a full bag, for whose picture the window waits.
class OfferNYWindow : public OfferBonusScreen {
public:
    static void of(UserOfferNY& offer, OfferBuy buy);

    OfferNYWindow(UserOfferNY& offer, OfferBuy buy);

protected:
    void showCentre() override;
    double persLowered() const override;

private:
    Ref<ClipLoader> loadBag();
};

}
