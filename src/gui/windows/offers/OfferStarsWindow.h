/*
 * Shows the progress of a UserOfferStars by filling in the hooks of OfferProgressWindow, and keeps
 * the chests it draws together with the index of the one to open.
 */
#pragma once

#include "gui/windows/offers/OfferProgressWindow.h"

namespace quenbrook {

class UserOfferStars;

// Stars lead past three chests.
class OfferStarsWindow : public OfferProgressWindow {
public:
    static void of(UserOfferStars& offer, OnGetReward onGetReward, bool inQueue = false);

    OfferStarsWindow(UserOfferStars& offer, OnGetReward onGetReward);
    ~OfferStarsWindow() override;

protected:
    void onMade() override;
    void onShow() override;
    void onProgressShown() override;

private:
    void drawChests();
    int findChestToOpen() const;

    Ref<UserOfferStars> stars;
    // toOpen, when it is not -1, is an index into this list.
    std::vector<Ref<OfferChest>> chests;
    // Which one the gain has reached, or -1.
    int toOpen;
};

}
