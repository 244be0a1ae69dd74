#pragma once

#include "gui/windows/offers/OfferPrizeWindow.h"

namespace quenbrook {

class UserOfferStars;

class OfferStarsWindow : public OfferPrizeWindow {
public:
    static void of(UserOfferStars& offer, OnGetReward onGetReward, bool inQueue = false, bool needAnim = false);
};

}
