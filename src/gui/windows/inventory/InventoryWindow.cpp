#include "gui/windows/inventory/InventoryWindow.h"

#include "core/Game.h"
#include "gui/windows/inventory/InventoryItemClip.h"
#include "gui/windows/shop/BookmarkClip.h"
#include "localization/Localization.h"
#include "staticData/StaticData.h"
#include "staticData/shop/InventoryBookmarks.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

namespace {

std::vector<Ref<InventoryBookmark>> allBookmarks()
{
    return Game::getStaticData()->getInventoryBookmarks()->getAllToShow();
}

}

Ref<InventoryWindow> InventoryWindow::of()
{
    auto window = make<InventoryWindow>();
    window->show();
    return window;
}

InventoryWindow::InventoryWindow() : BookmarksWindow("inventory_content", $("inventory")) {}

BookmarksWindow::Entries InventoryWindow::getBookmarks() const
{
    const auto all = allBookmarks();
    return {all.begin(), all.end()};
}

Ref<ItemRenderer> InventoryWindow::makeBookmark()
{
    return make<BookmarkClip<InventoryBookmark>>(*this);
}

BookmarksWindow::Entries InventoryWindow::getTiles(int index) const
{
    const std::vector<Ref<InventoryBookmark>> all = allBookmarks();
    if (index >= int(all.size()))
        return {};
    const ItemCounts owned = all[index]->getItems();
    return {owned.begin(), owned.end()};
}

Ref<ItemRenderer> InventoryWindow::makeTile()
{
    return make<InventoryItemClip>(*this);
}

void InventoryWindow::onSelect(Item& item)
{
    if (!isScrolling())
        Game::getUser()->getItems()->itemUse(item, 1, Callback(this, [this] { updateTiles(); }));
}

}
