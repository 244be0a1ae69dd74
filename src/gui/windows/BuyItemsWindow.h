#pragma once

#include "gui/components/ShadeWindow.h"
#include "staticData/shop/ShopItem.h"

namespace quenbrook {

class Item;

// Asks whether to buy the pieces that are missing.
class BuyItemsWindow : public ShadeWindow {
public:
    // 0 pieces are one pack of each offer. The callback gets the one chosen.
    static void of(Item& item, int count, Callback<const ShopItemCount&> callback);
};

}
