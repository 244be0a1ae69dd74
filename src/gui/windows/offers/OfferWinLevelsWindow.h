#pragma once

#include "gui/windows/offers/OfferPrizeWindow.h"

namespace quenbrook {

class UserOfferWinLevels;

class OfferWinLevelsWindow : public OfferPrizeWindow {
public:
    static void of(UserOfferWinLevels& offer, OnGetReward onGetReward, bool inQueue = false, bool needAnim = false);
};

}
