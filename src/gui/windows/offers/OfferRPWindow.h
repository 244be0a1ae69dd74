#pragma once

#include "gui/windows/offers/OfferBuy.h"

namespace quenbrook {

class UserOfferRP;

class OfferRPWindow : public CommonWindow {
public:
    static void of(UserOfferRP& offer, OfferBuy buy);
};

}
