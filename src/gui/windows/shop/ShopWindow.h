#pragma once

#include "gui/windows/shop/BookmarksWindow.h"

namespace quenbrook {

class Item;
class ShopItem;

// Sells items for the game's currencies.
class ShopWindow : public BookmarksWindow {
public:
    // Buys one and tells when that was done.
    using OnBuy = Callback<ShopItem&, Callback<>>;

    // 0 is the first bookmark, as is one that isn't listed.
    static Ref<ShopWindow> of(int bookmarkId, OnBuy onBuy);

    ShopWindow(int bookmarkId, OnBuy onBuy);

    // For the tiles
    void onSelect(ShopItem& offer, const DisplayObject& icon);

protected:
    ~ShopWindow() override;

    Entries getBookmarks() const override;
    Ref<ItemRenderer> makeBookmark() override;
    Entries getTiles(int index) const override;
    Ref<ItemRenderer> makeTile() override;

private:
    static void fly(const Ref<Item>& item, int count, Point from);

    OnBuy onBuy;
};

}
