#pragma once

#include "gui/windows/offers/OfferPrizeWindow.h"

namespace quenbrook {

class UserOfferDigger;

class OfferDiggerWindow : public OfferPrizeWindow {
public:
    static void of(UserOfferDigger& offer, OnGetReward onGetReward, bool inQueue = false, bool needAnim = false);
};

}
