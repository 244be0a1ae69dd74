#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class Item;

class BoostAddWindowOffer2 : public CommonWindow {
public:
    static void of(Item& item, Callback<> onBuy, Callback<> onClose);
};

}
