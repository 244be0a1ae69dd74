#include "gui/windows/pvp/PVPBankWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/GameChecks.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/components/hint/Hint.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Item.h"
#include "staticData/items/Items.h"
#include "staticData/shop/Shop.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

constexpr int PACKS = 3;

}

Ref<PVPBankWindow> PVPBankWindow::of(Callback<> onBought, bool inQueue)
{
    auto window = make<PVPBankWindow>($clip("pvp_bank_content"), std::move(onBought));
    window->show(inQueue);
    return window;
}

PVPBankWindow::PVPBankWindow(Ref<Clip> content, Callback<> onBought)
    : CommonWindow(content, {.params = {.contentScale = BUILD_MOBILE ? scaleToFit(*content, 50) : 0.5}}),
      onBought(std::move(onBought))
{
}

void PVPBankWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText($("pvp_bank_title"));
    part<ClipText>("txt_desc")->setShrinkingText($("pvp_bank_desc"));
    part<Clip>("knight")->addChild(ClipLoader::of("img/pvp/icon_knight.png", 2));

    const StaticData& data = *Game::getStaticData();
    const Shop::Offers packs = data.getShop()->getAllByItemId(data.getItems()->getPVPMoneyItem()->getId());
    for (int number = 0; number < PACKS; ++number)
        drawPack(number, number < int(packs.size()) ? packs[number].get() : nullptr);
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &PVPBankWindow::updateMoney));
    updateMoney();
}

void PVPBankWindow::drawPack(int number, ShopItem* pack)
{
    Ref<Clip> slot = part<Clip>("item_" + std::to_string(number));
    slot->setVisible(pack != nullptr);
    if (!pack)
        return;
    const std::string picture = "img/pvp/icon_coins_pvp_" + std::to_string(number + 1) + ".png";
    Clip& item = slot->need<Clip>("item");
    item.need<Clip>("icon").addChild(
        ClipLoader::of(picture, 2, {.onLoad = Callback([](ClipLoader& view) { view.alignPivot(); })}));
    item.need<ClipText>("count").setShrinkingText("x" + std::to_string(pack->getBuyCount()));
    Hint::headerTextHint(&item, pack->getItem()->getName(), pack->getItem()->getDescription());

    const ItemCount& price = *pack->getPrice();
    Ref<CommonButton> button =
        CommonButton::ofItemCount(std::to_string(price.getCount()), price.getItem(),
                                  CommonButtonType::GREEN_2, Callback(this, [this, pack] { buy(*pack); }));
    button->replaceClip(*slot, "btn");
    button->setScale(1.25);

    slot->need("tbl").setVisible(pack->getDiscount() > 0);
    slot->need<ClipText>("tbl.old_money")
        .setShrinkingText($("discount_of", std::to_string(pack->getDiscount()) + "%"));
}

void PVPBankWindow::updateMoney()
{
    money->setShrinkingText(std::to_string(Game::getUser()->getMoney2()));
}

void PVPBankWindow::buy(ShopItem& pack)
{
    auto pay = [this, id = pack.getId()] {
        Queries::shopBuy(id, "", Callback(this, &PVPBankWindow::onReply));
    };
    Game::getChecks()->price(*pack.getPrice(), {.onEnough = Callback(this, pay)});
}

void PVPBankWindow::onReply(const Value& reply)
{
    // Refused: nothing was paid.
    if (reply["error"].isSet())
        return;
    hide();
    Game::getMainContainer()->getDropContainer()->dropFromServer(reply, false);
    // The counters leave out what still flies to them.
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATED));
    onBought();
}

}
