#pragma once

#include "gui/windows/offers/OfferBuy.h"

namespace quenbrook {

class UserOfferGA;

class OfferGAWindow : public CommonWindow {
public:
    static void of(UserOfferGA& offer, OfferBuy buy);
};

}
