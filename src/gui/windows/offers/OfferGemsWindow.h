#pragma once

#include "gui/windows/offers/OfferPrizeWindow.h"

namespace quenbrook {

class UserOfferGems;

class OfferGemsWindow : public OfferPrizeWindow {
public:
    static void of(UserOfferGems& offer, OnGetReward onGetReward, bool inQueue = false, bool needAnim = false);
};

}
