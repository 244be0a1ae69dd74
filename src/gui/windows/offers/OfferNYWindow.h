#pragma once

#include "gui/windows/offers/OfferBuy.h"

namespace quenbrook {

class UserOfferNY;

class OfferNYWindow : public CommonWindow {
public:
    static void of(UserOfferNY& offer, OfferBuy buy);
};

}
