#pragma once

#include "gui/windows/offers/OfferBuy.h"

namespace quenbrook {

class UserOfferMoneySale;

class OfferMoneySaleWindow : public CommonWindow {
public:
    static void of(UserOfferMoneySale& offer, OfferBuy buy);
};

}
