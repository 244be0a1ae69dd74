#pragma once

#include "gui/windows/offers/OfferProgressWindow.h"

namespace quenbrook {

class UserOfferDigger;

// Each win digs down to a chest more.
class OfferDiggerWindow : public OfferProgressWindow {
public:
    // With `needAnim` the last win is shown as new.
    static void of(UserOfferDigger& offer, OnGetReward onGetReward, bool inQueue = false,
                   bool needAnim = false);

    OfferDiggerWindow(UserOfferDigger& offer, OnGetReward onGetReward, bool needAnim);
    ~OfferDiggerWindow() override;

protected:
    void onMade() override;
    void onShow() override;
    bool isLockedWithoutReward() const override { return true; }

private:
    void openChests(int winCount);

    Ref<UserOfferDigger> digger;
    std::vector<Ref<OfferChest>> chests;
};

}
