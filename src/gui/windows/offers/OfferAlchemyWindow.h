#pragma once

#include "gui/windows/offers/OfferPrizeWindow.h"

namespace quenbrook {

class UserOfferAlchemy;

class OfferAlchemyWindow : public OfferPrizeWindow {
public:
    static void of(UserOfferAlchemy& offer, OnGetReward onGetReward, bool inQueue = false, bool needAnim = false);
};

}
