#include "controllers/ShopController.h"

#include "core/Game.h"
#include "gui/windows/shop/ShopWindow.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

void ShopController::showWindow(int bookmarkId)
{
    ShopWindow::of(bookmarkId, Callback([](ShopItem& offer, Callback<> onBought) {
                       Game::getUser()->getItems()->buyShopItem(offer, 1, std::move(onBought));
                   }));
}

}
