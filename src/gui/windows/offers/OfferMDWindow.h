#pragma once

#include "gui/windows/offers/OfferBuy.h"

namespace quenbrook {

class UserOfferMD;

class OfferMDWindow : public CommonWindow {
public:
    static void of(UserOfferMD& offer, OfferBuy buy);
};

}
