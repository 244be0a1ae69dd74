#include "gui/windows/bank/BankWindow.h"

#include "controllers/BankController.h"
#include "controllers/BuffsController.h"
#include "core/Game.h"
#include "core/GameLoad.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/Carousel.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/HudBuffs.h"
#include "gui/hud/HudContainer.h"
#include "gui/hud/Upright.h"
#include "gui/windows/VipWindow.h"
#include "gui/windows/bank/BankChestItemClip.h"
#include "gui/windows/bank/BankItemClip.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/NextFrame.h"
#include "platform/base/Numbers.h"
#include "platform/runtime/Timer.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemType.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/bank/UserBank.h"
#include "userData/bank/UserBankItem.h"
#include "userData/offers/UserOfferTreasury.h"
#include "userData/offers/UserOffers.h"

#include <algorithm>

namespace quenbrook {

namespace {

const UserAdType& AD_TYPE = UserAdType::AD_BANK_MONEY2;

constexpr double CONTENT_SCALE = 0.6;
constexpr double WIDE_SCREEN = 2.17;

// Of a tab; neighbours overlap.
constexpr double TAB_WIDTH = 690;
constexpr double TAB_OVERLAP = 65;
// Leaves room for the close button.
constexpr double TABS_MARGIN = 100;

// Of the list.
constexpr double MOST_SCALE = 1.8;

// Wide screens show the outer cards whole.
Carousel::Shape shapeOf(bool isTreasury, bool isWide)
{
    const double margin = isTreasury ? 130 : 100;
    return {.cardWidth = isTreasury ? BankChestItemClip::WIDTH : BankItemClip::WIDTH,
            .height = 600,
            .paddingX = isWide ? margin : -margin,
            .paddingTop = 300,
            .shift = {margin, 100}};
}

std::vector<Ref<UserBankItem>> packsOnSale()
{
    std::vector<Ref<UserBankItem>> packs = Game::getUser()->getBank()->getAllByItemId(
        Game::getStaticData()->getItems()->getMoney2Item()->getId(), true);
    std::ranges::stable_sort(packs, {}, &UserBankItem::getSort);
    return packs;
}

// All that their cards tell.
std::string offersOf(const std::vector<Ref<UserBankItem>>& packs)
{
    std::string offers;
    for (const Ref<UserBankItem>& pack : packs)
        offers += pack->getId() + " " + std::to_string(pack->getFullMoney()) + " " +
                  std::to_string(pack->getDaysLeft()) + " " + pack->getLabel() + "\n";
    return offers;
}

}

Ref<BankWindow> BankWindow::of(int tab, bool inQueue, OnBuy onBuy, bool staysOpen)
{
    auto* treasury =
        dynamic_cast<UserOfferTreasury*>(Game::getUser()->getOffers()->getByType(UserOfferType::TREASURY));
    auto window = make<BankWindow>(tab, Ref(treasury), std::move(onBuy), staysOpen);
    window->show(inQueue);
    return window;
}

BankWindow::BankWindow(int tab, Ref<UserOfferTreasury> treasury, OnBuy onBuy, bool staysOpen)
    : ShadeWindow(
          $clip("bank_content_4"),
          {.params = {.contentScale = CONTENT_SCALE}, .needButtons = !BUILD_MOBILE, .needShowAnim = true}),
      firstTab(tab),
      treasury(std::move(treasury)),
      onBuy(std::move(onBuy)),
      staysOpen(staysOpen)
{
}

BankWindow::~BankWindow() = default;

Ref<ServerLogsParams> BankWindow::getLogParams() const
{
    Ref<ServerLogsParams> params = ShadeWindow::getLogParams();
    if (params)
        params->addBankRef();
    return params;
}

void BankWindow::onMade()
{
    ShadeWindow::onMade();
    wasAdAvailable = Game::getUser()->getAds()->isAdAvailable(AD_TYPE);
    part<ClipText>("txt_desc")->setShrinkingText($("treasury_desc"));
    const char* titles[] = {"bank", "treasury", "tab_talismans"};
    for (int tab : {TAB_BANK, TAB_TREASURY, TAB_BOOSTERS}) {
        const std::string name = "tab_" + std::to_string(tab);
        for (const char* look : {".en.title", ".dis.title"})
            part<ClipText>(name + look)->setShrinkingText($(titles[tab]));
        auto button = part<ButtonClipOver>(name + ".dis");
        button->setHitRect(10, 10, 10, 50);
        button->setOnClickCallback(Callback(this, [this, tab] { selectBookmark(tab); }));
        if (tab == TAB_TREASURY && !treasury)
            button->lock(Locked::GREY);
    }
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &BankWindow::onTimer));
    EventController::addEventListener(Game::getInstance(), DropContainer::DROP_COLLECTED,
                                      Callback(this, &BankWindow::goOnWithChests));
    showTab(firstTab);
}

void BankWindow::onShow()
{
    showShades();
}

void BankWindow::onHide()
{
    Game::getBankController()->onHide();
}

// Tabs

void BankWindow::selectBookmark(int tab)
{
    if (tab == curTab)
        return;
    if (isChestDue())
        return openDueChest();
    Game::getSoundController()->openCommonWindow();
    showTab(tab);
    onStageResize();
}

void BankWindow::showTab(int tab)
{
    curTab = tab;
    for (int other : {TAB_BANK, TAB_TREASURY, TAB_BOOSTERS}) {
        const std::string name = "tab_" + std::to_string(other);
        part(name + ".en")->setVisible(other == tab);
        part(name + ".dis")->setVisible(other != tab);
    }
    part("txt_desc")->setVisible(tab == TAB_TREASURY);
}

// Layout

void BankWindow::onStageResize()
{
    ShadeWindow::onStageResize();
    const double width = contentArea().x;
    part("top_line")->setWidth(width);
    placeTabs(width);
    drawList();
    // The list that was bringing the chest to the middle is gone.
    if (std::exchange(isChestAsked, false))
        opening.release();
}

void BankWindow::placeTabs(double width)
{
    const double room = width - TABS_MARGIN;
    const double scale = std::clamp(room / 3 / (TAB_WIDTH - TAB_OVERLAP), 0.7, 1.0);
    const double step = TAB_WIDTH * scale - TAB_OVERLAP;
    const double begin = (room - 2 * step - TAB_WIDTH * scale) / 2;
    for (int tab : {TAB_BANK, TAB_TREASURY, TAB_BOOSTERS}) {
        auto clip = part("tab_" + std::to_string(tab));
        clip->setScale(scale);
        clip->setX(begin + tab * step);
    }
}

void BankWindow::drawList()
{
    const Point area = contentArea();
    const bool isTreasury = curTab == TAB_TREASURY;
    const Carousel::Shape shape = shapeOf(isTreasury, area.x > WIDE_SCREEN * area.y);
    auto makeCard = [this, isTreasury]() -> Ref<ItemRenderer> {
        if (isTreasury)
            return make<BankChestItemClip>(*this);
        return make<BankItemClip>(*this);
    };
    const bool isFirst = !list;
    if (list)
        list->removeFromParent(true);
    list = holder->addChild(make<Carousel>(shape, makeCard));
    list->addEventListener(Carousel::SCROLL, Callback(this, &BankWindow::updateArrows));
    list->addEventListener(Carousel::SCROLL_COMPLETE, Callback(this, &BankWindow::openAskedChest));

    const double scale = std::min(MOST_SCALE, area.x / shape.width() * carouselZoom());
    const int halfHeight = cut((isTreasury ? 300 : 320) * scale);
    list->setScale(scale);
    list->moveTo({(area.x - shape.width() * scale) / 2, 100 + area.y / 2 - halfHeight});
    placeSides((shape.cardWidth + shape.paddingX) / 2 * scale, (shape.cardWidth - shape.shift.x) * scale);

    if (curTab == TAB_BANK)
        fillWithPacks(isFirst);
    else if (curTab == TAB_TREASURY)
        fillWithChests();
    else
        fillWithBoosters();
}

void BankWindow::placeSides(double edge, double cardWidth)
{
    setSideShades(list->x() + edge + cardWidth);
    if (!buttonLeft)
        return;
    const double y = list->y() + list->height() / 2;
    buttonLeft->moveTo({list->x() + edge / 2, y});
    buttonRight->moveTo({list->x() + list->width() - edge / 2, y});
}

void BankWindow::updateArrows()
{
    if (!buttonLeft)
        return;
    const int page = list->horizontalPageIndex();
    buttonLeft->setVisible(page > 0);
    buttonRight->setVisible(page + 1 < list->horizontalPageCount());
}

void BankWindow::onNaviLeft()
{
    list->turnPage(-1);
}

void BankWindow::onNaviRight()
{
    list->turnPage(1);
}

// What the tabs hold

void BankWindow::fillWithPacks(bool isFirst)
{
    const int vip = drawPacks();
    // Who needs gems for something else comes back to a pack.
    list->scrollToPage(staysOpen && !isFirst ? vip - 1 : vip, 0);
}

int BankWindow::drawPacks()
{
    std::vector<Ref<UserBankItem>> cards = packsOnSale();
    told = offersOf(cards);
    int vip = static_cast<int>(cards.size()) / 2;
    cards.insert(cards.begin() + vip, UserBankItem::VIP_USERBANK_ITEM());
    if (wasAdAvailable) {
        cards.insert(cards.begin(), UserBankItem::AD_USERBANK_ITEM());
        ++vip;
    }
    list->setCards(cards);
    return vip;
}

// With the end of a sale or a buff, or after a purchase, a pack may give less than its card says; the store
// may tell its prices late.
void BankWindow::renewPacks()
{
    if (list->isScrolling() || told == offersOf(packsOnSale()))
        return;
    const int page = list->horizontalPageIndex();
    drawPacks();
    list->scrollToPage(page, 0, 0);
}

void BankWindow::fillWithChests()
{
    std::vector<Ref<ChestDay>> days;
    for (int day = 1; treasury && day <= UserOfferTreasury::MAX_CHESTS; ++day)
        days.push_back(make<ChestDay>(day));
    list->setCards(days);
    if (treasury)
        list->scrollToPage(treasury->getCurrentDay() - 1, 0);
}

void BankWindow::fillWithBoosters()
{
    std::vector<Ref<Item>> boosters;
    for (std::string_view type : {ItemType::MONEY2_BONUS, ItemType::BUFF_ITEM_START, ItemType::BUFF_MOVES})
        for (const Ref<Item>& item : Game::getStaticData()->getItems()->getByType(type))
            boosters.push_back(item);
    list->setCards(boosters);
    list->scrollToPage(static_cast<int>(boosters.size()) / 2, 0);
}

// What the player picks

void BankWindow::onSelect(UserBankItem& pack)
{
    if (list->isScrolling())
        return;
    if (pack.isVipTile()) {
        VipWindow::of(false, Callback(this, [this] { hide(); }));
        return;
    }
    if (pack.isAdTile())
        return showAd();
    const Ref<UserBankItem> picked(&pack);
    const OnBuy buy = onBuy;
    if (!staysOpen)
        hide();
    buy(*picked);
}

void BankWindow::onSelect(Item& booster)
{
    if (list->isScrolling())
        return;
    // The HUD needs a moment to give it its place. Buying gems for it closes the bank before.
    const Callback<> close = Callback(this, [this] { hide(); });
    auto onUsed = [close, booster = Ref(&booster)] {
        NextFrame::call(2, inThisLoad([close, booster] {
                            const HudBuffs& buffs = *Game::getMainContainer()->getHudContainer()->getBuffs();
                            BuffsController::animate(*booster, nullptr, false,
                                                     buffs.getBuffItemByItem(*booster)->localToGlobal({}));
                            close();
                        }));
    };
    BuffsController::onBuffBuy(booster, inThisLoad(onUsed));
}

void BankWindow::showAd()
{
    Game::getUser()->getAds()->showAd(AD_TYPE, Callback(this, [this](bool isRewarded) {
                                          if (isRewarded)
                                              checkAd();
                                      }));
}

// The tile itself comes and goes with the next list.
void BankWindow::checkAd()
{
    wasAdAvailable = Game::getUser()->getAds()->isAdAvailable(AD_TYPE);
    if (curTab != TAB_BANK)
        return;
    for (ItemRenderer* card : list->getRenderers())
        static_cast<BankItemClip*>(card)->onAdUpdate();
}

void BankWindow::onTimer()
{
    if (!list)
        return;
    if (curTab == TAB_TREASURY && !isTreasuryTimerStopped)
        for (BankChestItemClip* chest : getChests())
            chest->onTimer();
    if (curTab == TAB_BANK)
        renewPacks();
    if (BUILD_MOBILE && wasAdAvailable != Game::getUser()->getAds()->isAdAvailable(AD_TYPE))
        checkAd();
}

}
