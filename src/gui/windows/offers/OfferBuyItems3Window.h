#pragma once

#include "gui/windows/offers/OfferBuy.h"

namespace quenbrook {

class UserOfferSaleNP;

class OfferBuyItems3Window : public CommonWindow {
public:
    static void of(UserOfferSaleNP& offer, OfferBuy buy);
};

}
