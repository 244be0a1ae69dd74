#include "gui/windows/bank/ItemBankWindow.h"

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
#include "staticData/shop/Shop.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

constexpr int PACKS = 3;

}

ItemBankWindow::ItemBankWindow(Ref<Clip> content, Ref<Item> item, Shelf shelf, Callback<> onBought)
    : CommonWindow(content, {.params = {.contentScale = BUILD_MOBILE ? scaleToFit(*content, 50) : 0.5}}),
      item(std::move(item)),
      shelf(std::move(shelf)),
      onBought(std::move(onBought))
{
}

ItemBankWindow::~ItemBankWindow() = default;

void ItemBankWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText($(shelf.text + "_title"));
    part<ClipText>("txt_desc")->setShrinkingText($(shelf.text + "_desc"));

    const Shop::Offers packs = Game::getStaticData()->getShop()->getAllByItemId(item->getId());
    for (int number = 0; number < PACKS; ++number)
        drawPack(number, number < int(packs.size()) ? packs[number].get() : nullptr);
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &ItemBankWindow::updateMoney));
    updateMoney();
}

void ItemBankWindow::drawPack(int number, ShopItem* pack)
{
    Ref<Clip> slot = part<Clip>("item_" + std::to_string(number));
    slot->setVisible(pack != nullptr);
    if (!pack)
        return;
    const std::string picture = shelf.picture + std::to_string(number + 1) + ".png";
    Clip& card = slot->need<Clip>(shelf.card);
    card.need<Clip>("icon").addChild(
        ClipLoader::of(picture, 2, {.onLoad = Callback([](ClipLoader& view) { view.alignPivot(); })}));
    card.need<ClipText>(shelf.count).setShrinkingText("x" + std::to_string(pack->getBuyCount()));
    Hint::headerTextHint(&card, item->getName(), item->getDescription());

    const ItemCount& price = *pack->getPrice();
    Ref<CommonButton> button =
        CommonButton::ofItemCount(std::to_string(price.getCount()), price.getItem(),
                                  CommonButtonType::GREEN_2, Callback(this, [this, pack] { buy(*pack); }));
    button->replaceClip(*slot, "btn");
    button->setScale(shelf.buttonScale);

    slot->need(shelf.discount).setVisible(pack->getDiscount() > 0);
    slot->need<ClipText>(shelf.discount + "." + shelf.discountText)
        .setShrinkingText($("discount_of", std::to_string(pack->getDiscount()) + "%"));
}

void ItemBankWindow::updateMoney()
{
    part<ClipText>(shelf.money)->setShrinkingText(std::to_string(Game::getUser()->getMoney2()));
}

void ItemBankWindow::buy(ShopItem& pack)
{
    auto pay = [this, id = pack.getId()] {
        Queries::shopBuy(id, "", Callback(this, &ItemBankWindow::onReply));
    };
    Game::getChecks()->price(*pack.getPrice(), {.onEnough = Callback(this, pay)});
}

void ItemBankWindow::onReply(const Value& reply)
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
