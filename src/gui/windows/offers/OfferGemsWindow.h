/*
 * Adds a single chest and a display of colours to the progress window, with the offer's gain
 * cleared after it was shown.
 */
#pragma once

#include "gui/windows/offers/OfferProgressWindow.h"

namespace quenbrook {

class UserOfferGems;

// Pieces of one colour for a chest.
class OfferGemsWindow : public OfferProgressWindow {
public:
    static void of(UserOfferGems& offer, OnGetReward onGetReward, bool inQueue = false);

    OfferGemsWindow(UserOfferGems& offer, OnGetReward onGetReward);
    ~OfferGemsWindow() override;

protected:
    void onMade() override;
    void onProgressShown() override;

private:
    void drawColors();

    Ref<UserOfferGems> gems;
    // Empty until onMade, so onProgressShown must come later.
    Ref<OfferChest> chest;
};

}
