#pragma once

#include "gui/windows/offers/OfferBuy.h"

namespace quenbrook {

class UserOfferBF;

class OfferBFWindow : public CommonWindow {
public:
    static void of(UserOfferBF& offer, OfferBuy buy);
};

}
