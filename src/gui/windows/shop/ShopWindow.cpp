#include "gui/windows/shop/ShopWindow.h"

#include "core/Game.h"
#include "gui/components/ItemFlight.h"
#include "gui/containers/DropContainer.h"
#include "gui/windows/shop/BookmarkClip.h"
#include "gui/windows/shop/ShopItemClip.h"
#include "localization/Localization.h"
#include "platform/display/Stage.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/StaticData.h"
#include "staticData/items/Item.h"
#include "staticData/shop/ShopBookmarks.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int MOST_ICONS = 10;

std::vector<Ref<ShopBookmark>> allBookmarks()
{
    return Game::getStaticData()->getShopBookmarks()->getBookmarks();
}

int indexOf(int bookmarkId)
{
    const std::vector<Ref<ShopBookmark>> all = allBookmarks();
    const auto found = std::ranges::find(all, bookmarkId, &ShopBookmark::getId);
    return found == all.end() ? 0 : static_cast<int>(found - all.begin());
}

}

Ref<ShopWindow> ShopWindow::of(int bookmarkId, OnBuy onBuy)
{
    auto window = make<ShopWindow>(bookmarkId, std::move(onBuy));
    window->show();
    return window;
}

ShopWindow::ShopWindow(int bookmarkId, OnBuy onBuy)
    : BookmarksWindow("shop_content", $("shop_title"), indexOf(bookmarkId)), onBuy(std::move(onBuy))
{
}

ShopWindow::~ShopWindow() = default;

BookmarksWindow::Entries ShopWindow::getBookmarks() const
{
    const auto all = allBookmarks();
    return {all.begin(), all.end()};
}

Ref<ItemRenderer> ShopWindow::makeBookmark()
{
    return make<BookmarkClip<ShopBookmark>>(*this);
}

BookmarksWindow::Entries ShopWindow::getTiles(int index) const
{
    const std::vector<Ref<ShopBookmark>> all = allBookmarks();
    if (index >= int(all.size()))
        return {};
    const std::vector<Ref<ShopItem>>& offers = all[index]->getItems();
    return {offers.begin(), offers.end()};
}

Ref<ItemRenderer> ShopWindow::makeTile()
{
    return make<ShopItemClip>(*this);
}

void ShopWindow::onSelect(ShopItem& offer, const DisplayObject& icon)
{
    if (isScrolling())
        return;
    // It flies also where the window was closed meanwhile.
    auto onBought = [offer = Ref(&offer), from = icon.localToGlobal({})] {
        fly(Ref(offer->getItem()), std::min(offer->getBuyCount(), MOST_ICONS), from);
    };
    onBuy(offer, Callback(onBought));
}

void ShopWindow::fly(const Ref<Item>& item, int count, Point from)
{
    const Point to = DropContainer::getTargetPointToDropOut(*item);
    auto start = [item, from, to] { flyItem(*item, from, to + Point{100, -200}, to); };
    for (int i = 0; i < count; ++i)
        after(double(i) / count, Callback(Game::getStage(), start));
}

}
