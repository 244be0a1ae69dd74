/*
 * Sets up the shared item bank window for the PVP money item: the constructor hands the base class
 * the content clip, the item and the names of the parts to fill, and onMade adds a picture of a
 * knight.
 */
#include "gui/windows/pvp/PVPBankWindow.h"

#include "core/Game.h"
#include "gui/components/ClipLoader.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"

namespace quenbrook {

Ref<PVPBankWindow> PVPBankWindow::of(Callback<> onBought, bool inQueue)
{
    auto window = make<PVPBankWindow>(std::move(onBought));
    // The caller gets a window that has already been shown or queued, so the purchase callback has
    // to be passed in beforehand.
    window->show(inQueue);
    return window;
}

PVPBankWindow::PVPBankWindow(Callback<> onBought)
    : ItemBankWindow($clip("pvp_bank_content"), Ref(Game::getStaticData()->getItems()->getPVPMoneyItem()),
                     {.text = "pvp_bank",
                      .picture = "img/pvp/icon_coins_pvp_",
                      .money = "money",
                      .card = "item",
                      .count = "count",
                      .discount = "tbl",
                      .discountText = "old_money",
                      .buttonScale = 1.25},
                     std::move(onBought))
{
}

void PVPBankWindow::onMade()
{
    ItemBankWindow::onMade();
    // The knight is only decoration, added after the base class has made its own parts.
    part<Clip>("knight")->addChild(ClipLoader::of("img/pvp/icon_knight.png", 2));
}

}
