#include "gui/windows/BoostAddWindowOffer2.h"

#include "controllers/BankController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameChecks.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/ServerLogsParams.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/system/MobileUtils.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/Upright.h"
#include "gui/windows/BoostPackCard.h"
#include "otherutils/AnimHelper.h"
#include "otherutils/EventController.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Item.h"
#include "staticData/shop/Shop.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/bank/UserBankItem.h"

#include <algorithm>

namespace quenbrook {

namespace {

PerRun<Weak<BoostAddWindowOffer2>> instance;

constexpr size_t MOST_PACKS = 3;
// In the content's units.
constexpr double CONTENT_SCALE = 0.5;
constexpr double PERS_SCALE = 2.5;
constexpr double PERS_WIDTH = 404;
constexpr double PERS_HEIGHT = 750;
constexpr double ITEMS_WIDTH = 1396;
constexpr double ITEMS_HEIGHT = 500;
constexpr double CARD_STEP = 0.25;

// What it sells for real money, if it does.
UserBankItem* packOf(const ShopItem& offer)
{
    UserBankItem* pack = offer.getBankItem();
    return pack && pack->getBuyItem() ? pack : nullptr;
}

// First what gems buy, the smaller before the larger.
std::pair<bool, int> placeOf(const Ref<ShopItem>& offer)
{
    const UserBankItem* pack = packOf(*offer);
    return {pack != nullptr, pack ? pack->getCount() : offer->getBuyCount()};
}

}

Ref<BoostAddWindowOffer2> BoostAddWindowOffer2::of(Item& item, Callback<> onBuy, Callback<> onClose)
{
    if (instance->alive())
        return nullptr;
    auto window = make<BoostAddWindowOffer2>(item, std::move(onBuy));
    window->setOnCloseCallback(std::move(onClose));
    *instance = window;
    // Until then the screen keeps it.
    window->drawDragon()->whenSettled().then(
        Callback(Game::getMainContainer(), [window] { window->show(false, 0); }));
    return window;
}

BoostAddWindowOffer2::BoostAddWindowOffer2(Item& item, Callback<> onBuy)
    : ShadeWindow($clip("boost_add_content_offer_new"), {.params = {.contentScale = CONTENT_SCALE}}),
      item(&item),
      onBuy(std::move(onBuy))
{
}

BoostAddWindowOffer2::~BoostAddWindowOffer2() = default;

Ref<ServerLogsParams> BoostAddWindowOffer2::getLogParams() const
{
    Ref<ServerLogsParams> params = ShadeWindow::getLogParams();
    if (params)
        params->addItem(item->getId());
    return params;
}

// Drawing

void BoostAddWindowOffer2::onMade()
{
    title->need<ClipText>("title").setShrinkingText(item->getName());
    part<ClipText>("txt_desc")->setShrinkingText(item->getDescription());
    counter->need<Clip>("btn_plus").setOnClickCallback(Callback([] {
        Game::getBankController()->showBank();
    }));
    drawItems();
    ShadeWindow::onMade();
    for (const Ref<DisplayObject>& later : Objects{title, description, topBack, closeButton, counter, pers})
        later->setAlpha(0);
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &BoostAddWindowOffer2::updateBalance));
    updateBalance();
    lockWindow();
}

void BoostAddWindowOffer2::updateBalance()
{
    counter->need<ClipText>("txt_count").setShrinkingText(std::to_string(Game::getUser()->getMoney2()));
}

Ref<ClipLoader> BoostAddWindowOffer2::drawDragon()
{
    Ref<ClipLoader> dragon = pers->addChild(ClipLoader::of("img/fire_dragon.png", PERS_SCALE));
    dragon->setScaleX(-dragon->scaleX());
    dragon->setX(PERS_WIDTH);
    return dragon;
}

void BoostAddWindowOffer2::drawItems()
{
    Shop::Offers offers = Game::getStaticData()->getShop()->getAllByItemId(item->getId());
    std::erase_if(offers, [](const Ref<ShopItem>& offer) { return !offer->getPrice() && !packOf(*offer); });
    offers.resize(std::min(offers.size(), MOST_PACKS));
    std::ranges::stable_sort(offers, {}, placeOf);
    for (size_t i = 0; i < MOST_PACKS; ++i) {
        Clip& card = itemRow->need<Clip>("item_" + std::to_string(i));
        card.setVisible(i < offers.size());
        if (card.visible())
            drawCard(card, *offers[i]);
    }
}

void BoostAddWindowOffer2::drawCard(Clip& card, ShopItem& offer)
{
    if (UserBankItem* pack = packOf(offer)) {
        auto buyPack = [this, pack = Ref(pack)] {
            Game::getBankController()->onBuy(*pack);
            hide();
        };
        cards.push_back(
            make<BoostPackCard>(card, *pack->getBuyItem(), pack->getCount(),
                                CommonButton::snMoney({}, pack->getLabel(), CommonButtonType::GREEN_SMALL),
                                Callback(this, buyPack)));
        return;
    }
    const ItemCount& price = *offer.getPrice();
    cards.push_back(
        make<BoostPackCard>(card, *item, offer.getBuyCount(),
                            CommonButton::ofItemCount(std::to_string(price.getCount()), price.getItem(),
                                                      CommonButtonType::GREEN_SMALL),
                            Callback(this, [this, offer = Ref(&offer)] { buy(*offer); })));
}

void BoostAddWindowOffer2::onStageResize()
{
    ShadeWindow::onStageResize();
    if (const MobileUtils& device = *Mobile::getUtils(); device.isIPhoneXVariant())
        counter->setX(device.getIphoneSafeAreaLeft() / device.getContainerScale() / CONTENT_SCALE);
    const Point area = contentArea();
    topBack->setWidth(area.x);
    pers->setY(area.y - PERS_HEIGHT + 50);

    // Beside him, or above him on an upright screen.
    const double left = isUpright() ? 0 : pers->x() + PERS_WIDTH, top = topBack->height() + 49;
    const double scale = std::min(1.3, (area.x - left) / ITEMS_WIDTH);
    itemRow->setScale(scale);
    itemRow->moveTo({left + (area.x - left - ITEMS_WIDTH * scale) / 2,
                     std::max(top, top + (area.y - top - ITEMS_HEIGHT) / 2 - 150)});
}

// The way in

void BoostAddWindowOffer2::onShow()
{
    showShades().then(Callback(this, [this] {
        showPers();
        after(0.08, Callback(this, [this] {
                  AnimHelper::showTop({topBack, title, closeButton, counter}, topBack->height())
                      .then(Callback(this, &BoostAddWindowOffer2::onTopShown));
              }));
    }));
}

void BoostAddWindowOffer2::onTopShown()
{
    unlockWindow();
    showAlpha();
    for (size_t i = 0; i < cards.size(); ++i)
        cards[i]->appear(CARD_STEP * i);
}

void BoostAddWindowOffer2::onHide()
{
    *instance = nullptr;
}

// Buying

void BoostAddWindowOffer2::buy(ShopItem& offer)
{
    auto onReply = [this](const Value& reply) {
        // Refused: nothing was paid, and nothing is given.
        if (reply["error"].isSet())
            return;
        hide();
        onBuy();
    };
    auto pay = [this, id = offer.getId(), onReply] { Queries::shopBuy(id, "", Callback(this, onReply)); };
    Game::getChecks()->price(*offer.getPrice(), {.onEnough = Callback(this, pay)});
}

}
