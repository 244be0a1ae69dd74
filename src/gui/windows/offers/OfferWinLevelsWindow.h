/*
 * Declares a progress window with a single chest, which is built in onMade and opened in
 * onProgressShown.
 */
#pragma once

#include "gui/windows/offers/OfferProgressWindow.h"

namespace quenbrook {

class UserOfferWinLevels;

// Wins for a chest.
class OfferWinLevelsWindow : public OfferProgressWindow {
public:
    static void of(UserOfferWinLevels& offer, OnGetReward onGetReward, bool inQueue = false);

    OfferWinLevelsWindow(UserOfferWinLevels& offer, OnGetReward onGetReward);
    ~OfferWinLevelsWindow() override;

protected:
    void onMade() override;
    void onProgressShown() override;

private:
    // The same offer the base class was given, kept under its own type.
    Ref<UserOfferWinLevels> wins;
    // Null until onMade has run.
    Ref<OfferChest> chest;
};

}
