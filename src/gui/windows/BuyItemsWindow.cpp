/*
 * Lists the ways to get an item, a possible advert first and then the priced offers, and draws a
 * card with a button for each. packsOf makes that list twice from the same item and count: once to
 * see whether there is anything to show, and again for the window itself. A priced button hands
 * its pack to the caller's callback and hides the window. The advert's button starts the advert,
 * and the window hides when that calls back.
 */
#include "gui/windows/BuyItemsWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/logs/Log.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/InfoWindow.h"
#include "localization/Localization.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"

namespace quenbrook {

namespace {

// In the content's units.
constexpr double CARD_SCALE = 1.5;
constexpr double BUTTON_WIDTH = 300;
constexpr double GAP = 80;

std::vector<ShopItemCount> packsOf(Item& item, int count)
{
    std::vector<ShopItemCount> packs;
    if (item.isAdAvailable()) {
        auto advert = make<ShopItem>(Ref(&item), 0, "", ItemCounts(), item.getAdRewardDropCount(), false);
        advert->setAd(true);
        packs.emplace_back(advert, 1);
    }
    // Offers without a price are left out, as drawButton dereferences it. Only an offer of single
    // pieces is multiplied: with 7 missing it becomes 7 packs of 1, while an offer of 5 stays one
    // pack of 5. A count of 0 is raised to 1.
    for (const Ref<ShopItem>& offer : item.getPrices())
        if (offer->getPrice())
            packs.emplace_back(offer, offer->getBuyCount() == 1 ? std::max(1, count) : 1);
    return packs;
}

}

void BuyItemsWindow::of(Item& item, int count, OnChoose callback)
{
    // An empty list must not reach the window, since onStageResize reads the first card.
    if (packsOf(item, count).empty()) {
        log("Error! Buy items count = 0");
        InfoWindow::ofOk($("attention"), $("not_enauth_items_to_buy"));
        return;
    }
    make<BuyItemsWindow>($("attention"), $("buyItemCountQuestion", count), item, count, std::move(callback))
        ->show();
}

BuyItemsWindow::BuyItemsWindow(std::string header, std::string text, Item& item, int count, OnChoose callback)
    : ShadeWindow($clip("buy_items_content"), {.params = {.contentScale = 0.6}, .needShowAnim = true}),
      header(std::move(header)),
      text(std::move(text)),
      item(&item),
      callback(std::move(callback)),
      shopItems(packsOf(item, count))
{
}

BuyItemsWindow::~BuyItemsWindow() = default;

Ref<ServerLogsParams> BuyItemsWindow::getLogParams() const
{
    // The parent may have no params to give, and then the item isn't added either.
    Ref<ServerLogsParams> params = ShadeWindow::getLogParams();
    if (params)
        params->addItem(item->getId());
    return params;
}

void BuyItemsWindow::onMade()
{
    part<ClipText>("title.title")->setShrinkingText(header);
    part<ClipText>("txt_desc")->setShrinkingText(text);
    for (const ShopItemCount& pack : shopItems)
        drawCard(pack);
    ShadeWindow::onMade();
    showShades();
}

void BuyItemsWindow::drawCard(const ShopItemCount& pack)
{
    Ref<Clip> card = getContent().addChild($clip("buy_item_new"));
    const int pieces = pack.getShopItem()->getBuyCount() * pack.getCount();
    card->need("desc").setVisible(false);
    card->need<ClipText>("count").setShrinkingText("x" + std::to_string(pieces));
    card->need<Clip>("icon").addChild(pack.getShopItem()->getIcon(1.5));

    // Measured before the button is added and the card is scaled, so it is the bare card's height.
    const double height = card->height();
    Ref<CommonButton> button = drawButton(pack);
    button->setWidth(BUTTON_WIDTH);
    button->alignContentByWidth();
    // Puts the button's middle half a card's height below the origin: for a height of 300 and a
    // button of 80 its top is at 110 and its middle at 150. The card's scale comes on top, so the
    // 300 of width take up 450 in the content.
    button->moveTo({-BUTTON_WIDTH / 2, (height - button->height()) / 2});
    card->addChild(button);
    card->setScale(CARD_SCALE);
    itemClips.push_back(card);
}

Ref<CommonButton> BuyItemsWindow::drawButton(const ShopItemCount& pack)
{
    if (pack.getShopItem()->isAd()) {
        Ref<CommonButton> button = CommonButton::text($("get_for_ad"), CommonButtonType::ORANGE,
                                                      Callback(this, &BuyItemsWindow::showAd));
        button->setIcon($clip("camera_icon_white"));
        return button;
    }
    const ItemCount& price = *pack.getShopItem()->getPrice();
    return CommonButton::ofItemCount($("buy_for", pack.getCount() * price.getCount()), price.getItem(),
                                     CommonButtonType::GREEN_2,
                                     Callback(this, [this, pack] { choose(pack); }));
}

void BuyItemsWindow::onStageResize()
{
    ShadeWindow::onStageResize();
    const Point area = contentArea();
    // The first card's scaled width stands for all. Two cards with a step of 400 in an area of
    // 1000 go to x 300 and 700, evenly about the middle.
    const double step = itemClips.front()->width() + GAP;
    double x = (area.x - step * (itemClips.size() - 1)) / 2;
    for (const Ref<Clip>& card : itemClips) {
        card->moveTo({x, area.y / 2});
        x += step;
    }
}

void BuyItemsWindow::choose(const ShopItemCount& pack)
{
    callback(pack);
    hide();
}

// The server tells what it brought.
void BuyItemsWindow::showAd()
{
    Game::getUser()->getAds()->showAd(*item->getAdType(), Callback(this, [this] { hide(); }));
}

}
