#pragma once

#include "gui/components/ShadeWindow.h"
#include "staticData/shop/ShopItem.h"

namespace quenbrook {

class CommonButton;
class Item;

// Asks whether to get the pieces that are missing, for a price or for an advert.
class BuyItemsWindow : public ShadeWindow {
public:
    using OnChoose = Callback<const ShopItemCount&>;

    // 0 pieces are one pack of each offer. The callback gets the offer chosen and buys it.
    static void of(Item& item, int count, OnChoose callback);

    BuyItemsWindow(std::string header, std::string text, Item& item, int count, OnChoose callback);
    ~BuyItemsWindow() override;

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    void onMade() override;
    void onStageResize() override;

private:
    void drawCard(const ShopItemCount& pack);
    Ref<CommonButton> drawButton(const ShopItemCount& pack);
    void choose(const ShopItemCount& pack);
    void showAd();

    std::string header;
    std::string text;
    Ref<Item> item;
    OnChoose callback;
    std::vector<ShopItemCount> shopItems;
    std::vector<Ref<Clip>> itemClips;
};

}
