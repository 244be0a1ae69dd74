#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class UserOfferXN;

class OfferXNWindow : public CommonWindow {
public:
    static void of(UserOfferXN& offer, Callback<> onBuy, bool inQueue = false);
};

}
