#pragma once

#include "gui/windows/offers/OfferBuy.h"

namespace quenbrook {

class UserOfferPUNP;

class OfferPUNPWindow : public CommonWindow {
public:
    static void of(UserOfferPUNP& offer, OfferBuy buy);
};

}
