#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "staticData/shop/ShopItem.h"

namespace quenbrook {

class CommonButton;
class ShopWindow;

// A tile of the shop: so many pieces of an item for a price.
class ShopItemClip : public SymbolRow<ShopItem> {
public:
    // On tiles of the shop and the bag.
    static void placeButton(Clip& tile, const Ref<CommonButton>& button);

    explicit ShopItemClip(ShopWindow& window);

protected:
    ~ShopItemClip() override;

private:
    void fill(ShopItem& offer) override;

    ShopWindow* window;
    Ref<Clip> icon = part<Clip>("icon");
    Ref<ClipText> title = part<ClipText>("title");
    Ref<ClipText> description = part<ClipText>("desc");
    Ref<ClipText> count = part<ClipText>("count");
    Ref<CommonButton> button;
};

}
