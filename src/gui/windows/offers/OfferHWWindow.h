#pragma once

#include "gui/windows/offers/OfferBuy.h"

namespace quenbrook {

class UserOfferHW;

class OfferHWWindow : public CommonWindow {
public:
    static void of(UserOfferHW& offer, OfferBuy buy);
};

}
