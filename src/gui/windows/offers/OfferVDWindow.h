#pragma once

#include "gui/windows/offers/OfferBuy.h"

namespace quenbrook {

class UserOfferVD;

class OfferVDWindow : public CommonWindow {
public:
    static void of(UserOfferVD& offer, OfferBuy buy);
};

}
