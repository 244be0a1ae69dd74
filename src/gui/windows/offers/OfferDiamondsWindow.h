#pragma once

#include "gui/windows/offers/OfferPrizeWindow.h"

namespace quenbrook {

class UserOfferDiamonds;

class OfferDiamondsWindow : public OfferPrizeWindow {
public:
    static void of(UserOfferDiamonds& offer, OnGetReward onGetReward, bool inQueue = false, bool needAnim = false);
};

}
