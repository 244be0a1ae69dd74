#pragma once

#include "gui/windows/shop/BookmarksWindow.h"

namespace quenbrook {

class Item;

// What the player owns. Some of it can be used here.
class InventoryWindow : public BookmarksWindow {
public:
    static Ref<InventoryWindow> of();

    InventoryWindow();

    // For the tiles
    void onSelect(Item& item);

protected:
    Entries getBookmarks() const override;
    Ref<ItemRenderer> makeBookmark() override;
    Entries getTiles(int index) const override;
    Ref<ItemRenderer> makeTile() override;
};

}
