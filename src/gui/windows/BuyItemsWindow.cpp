#include "gui/windows/BuyItemsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void BuyItemsWindow::of(Item&, int, Callback<const ShopItemCount&>)
{
    notBuiltYet("BuyItemsWindow.of");
}

}
