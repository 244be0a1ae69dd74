/*
 * Runs a window with two tabs: a carousel of energy cards, and a centred row of cards for items
 * that speed up recovery. Everything is built once in onMade, and selectTab then only switches
 * visibility and lays out again. A pick on an energy card goes out through the callback given to
 * of(), while a recovery card is handled here through BuffsController. Positions depend on
 * contentArea(), so a resize and a tab change both pass through layOut.
 */
#include "gui/windows/energy/EnergyAddWindow.h"

#include "controllers/BuffsController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "gui/components/Carousel.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/hud/Upright.h"
#include "gui/windows/energy/EnergyItemClip.h"
#include "gui/windows/energy/EnergyTutorWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemType.h"
#include "staticData/items/Items.h"
#include "staticData/shop/ShopItem.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

namespace {

// In the content's units.
constexpr double LAYOUT_WIDTH = 1927;
constexpr double CARDS_HEIGHT = 1.5 * EnergyItemClip::HEIGHT;
// Half of CARDS_HEIGHT, which is 1.5 * 400 = 600. centerList subtracts the same number to find the
// top of the carousel.
constexpr double CARDS_TOP = 300;
// Beside the carousel; the wide one has smaller cards.
constexpr double NARROW = -130;
constexpr double WIDE = 130;
constexpr double RECOVERY_SCALE = 1.5;
constexpr double RECOVERY_GAP = 80;
constexpr double BUTTON_WIDTH = 300;

Carousel::Shape shapeWith(double padding)
{
    return {.cardWidth = EnergyItemClip::WIDTH,
            .height = CARDS_HEIGHT,
            .paddingX = padding,
            .paddingTop = CARDS_TOP};
}

}

Ref<EnergyAddWindow> EnergyAddWindow::of(std::vector<Ref<Item>> items, OnPick callback)
{
    auto window = make<EnergyAddWindow>(std::move(items), std::move(callback));
    window->show();
    return window;
}

EnergyAddWindow::EnergyAddWindow(std::vector<Ref<Item>> items, OnPick callback)
    : ShadeWindow($clip("add_energy_content_2"),
                  {.params = {.contentScale = 0.6}, .needButtons = true, .needShowAnim = true}),
      items(std::move(items)),
      callback(std::move(callback))
{
}

EnergyAddWindow::~EnergyAddWindow() = default;

void EnergyAddWindow::onMade()
{
    description->setShrinkingText($("energy_recovery_rate_desc"));
    drawTabs();
    drawList();
    drawRecoveryItems();
    ShadeWindow::onMade();
    // Has to follow the three draw calls, since it touches the tabs, the carousel and the recovery
    // cards.
    selectTab(ENERGY);
    showShades();
}

void EnergyAddWindow::onShow()
{
    // The flag is set by the tutor window itself when it shows, so this opens it only until then.
    if (!Game::getUser()->getSettings()->wasTutor(UserSettings::Tutor::ENERGY_REFILL))
        EnergyTutorWindow::of();
}

// Tabs

void EnergyAddWindow::drawTabs()
{
    // Each tab has an "en" and a "dis" look of which one is visible, so both need the title. Only
    // the "dis" look takes clicks, as the open tab has nothing to switch to.
    for (int tab : {ENERGY, RECOVERY}) {
        for (const char* title : {"en.title", "dis.title"})
            tabs[tab]->need<ClipText>(title).setShrinkingText(
                $(tab == ENERGY ? "tab_energy" : "tab_talismans"));
        tabs[tab]->need<Clip>("dis").setOnClickCallback(Callback(this, [this, tab] { selectTab(tab); }));
    }
}

void EnergyAddWindow::selectTab(int tab)
{
    if (currentTab == tab)
        return;
    // The exchange yields the previous tab. It is NONE on the call from onMade, so the window
    // opens without this extra sound.
    if (std::exchange(currentTab, tab) != NONE)
        Game::getSoundController()->openCommonWindow();
    for (int i : {ENERGY, RECOVERY}) {
        tabs[i]->need("en").setVisible(i == tab);
        tabs[i]->need("dis").setVisible(i != tab);
    }
    carousel->setVisible(tab == ENERGY);
    description->setVisible(tab == RECOVERY);
    for (const Ref<Clip>& card : recoveryCards)
        card->setVisible(tab == RECOVERY);
    // Needed after currentTab has changed, because the arrows are shown only on the energy tab and
    // are updated at the end of centerList.
    layOut();
}

void EnergyAddWindow::onStageResize()
{
    ShadeWindow::onStageResize();
    layOut();
}

void EnergyAddWindow::layOut()
{
    const Point area = contentArea();
    topLine->setWidth(area.x);
    // The tab positions are meant for a width of 1927. An area of 2127 gives 100, so the tabs
    // stand at 406 and 1031; a narrower area gives a negative shift and moves them left.
    const double aside = (area.x - LAYOUT_WIDTH) / 2;
    tabs[ENERGY]->setX(306 + aside);
    tabs[RECOVERY]->setX(931 + aside);
    centerList();
    centerRecoveryItems();
}

// Energy

void EnergyAddWindow::drawList()
{
    // Each card gets this window, through which it reports picks and asks whether the carousel
    // still moves.
    carousel = part<Clip>("list")->addChild(make<Carousel>(
        shapeWith(NARROW), [this]() -> Ref<ItemRenderer> { return make<EnergyItemClip>(*this); }));
    carousel->setCards(items);
    EventController::addEventListener(carousel.get(), ScrollContainer::SCROLL,
                                      Callback(this, &EnergyAddWindow::updateArrows));
}

void EnergyAddWindow::centerList()
{
    const Point area = contentArea();
    // With an area 1000 high this is 200, which leaves 800 for cards 600 high, so a scale up to
    // about 1.33 fits.
    const double top = area.y / 2 - CARDS_TOP;
    // Applies the padding and scale to the carousel as well as testing them, so whatever was tried
    // last stays in force. The shape is set first because the scale is worked out from its width.
    auto fit = [&](double padding) {
        carousel->setShape(shapeWith(padding));
        carousel->setScale(area.x / carousel->getShape().width() * carouselZoom());
        return top + CARDS_HEIGHT * carousel->scale() <= area.y;
    };
    // More padding makes the shape wider and so the scale smaller. The wide shape is the last
    // resort and its result is not tested.
    if (!fit(NARROW))
        fit(WIDE);
    carousel->moveTo({(area.x - carousel->getShape().width() * carousel->scale()) / 2, top});
    // Every layout returns to the first page without an animation, also after a resize or a change
    // of tab.
    carousel->scrollToPage(firstPage(), 0, 0);

    // The arrows follow the middle of the scaled cards, so they are placed only after the scale is
    // settled.
    const double middle = top + CARDS_HEIGHT * carousel->scale() / 2;
    buttonLeft->moveTo({buttonLeft->width(), middle});
    buttonRight->moveTo({area.x - buttonRight->width(), middle});
    updateArrows();
}

int EnergyAddWindow::firstPage() const
{
    const auto advert =
        std::ranges::find_if(items, [](const Ref<Item>& item) { return Items::isAdEnergy(item.get()); });
    // The item for an advert comes first wherever it stands in the list; its index serves as the
    // page number.
    if (advert != items.end())
        return static_cast<int>(advert - items.begin());
    // Otherwise the start is just before the middle: five items give page 1, six give page 2. One
    // item or none would give -1, which max turns into 0.
    return std::max(0, static_cast<int>(items.size()) / 2 - 1);
}

bool EnergyAddWindow::isMoving() const
{
    return carousel->isScrolling();
}

// Phones are swiped.
void EnergyAddWindow::updateArrows()
{
    // Called on every scroll event and at the end of centerList, so the arrows follow both the
    // page and the tab.
    const bool isUsed = !BUILD_MOBILE && currentTab == ENERGY;
    buttonLeft->setVisible(isUsed && carousel->horizontalPageIndex() > 0);
    buttonRight->setVisible(isUsed && carousel->horizontalPageIndex() + 1 < carousel->horizontalPageCount());
}

void EnergyAddWindow::onNaviLeft()
{
    carousel->turnPage(-1);
}

void EnergyAddWindow::onNaviRight()
{
    carousel->turnPage(1);
}

// What makes it come back faster

void EnergyAddWindow::drawRecoveryItems()
{
    for (const Ref<Item>& item :
         Game::getStaticData()->getItems()->getByType(ItemType::ENERGY_REGENERATION_TIME))
        drawRecoveryItem(*item);
}

void EnergyAddWindow::drawRecoveryItem(Item& item)
{
    const int owned = Game::getUser()->getItems()->getCount(&item);
    const ShopItem* position = item.getPriceForOne();
    const ItemCount* price = position ? position->getPrice() : nullptr;
    // An item that is neither owned nor for sale gets no card. This also guarantees a price
    // further down whenever none is owned.
    if (owned == 0 && !price)
        return;
    Ref<Clip> card = getContent().addChild($clip("buy_item_new"));
    card->need<Clip>("icon").addChild(item.getIcon(1.5));
    card->need<ClipText>("desc").setShrinkingText(item.getDescShort());
    card->need<ClipText>("count").setShrinkingText("x" + std::to_string(owned));
    card->need("count").setVisible(owned > 0);

    // Measured before the button is added, so the button cannot count in the height by which it is
    // centred.
    const double height = card->height();
    Ref<CommonButton> button = owned > 0
                                   ? CommonButton::text($("use"), CommonButtonType::ORANGE_2)
                                   : CommonButton::ofItemCount($("buy_for", price->getCount()),
                                                               price->getItem(), CommonButtonType::GREEN_2);
    button->setWidth(BUTTON_WIDTH);
    button->alignContentByWidth();
    button->moveTo({-BUTTON_WIDTH / 2, (height - button->height()) / 2});
    card->addChild(button);
    card->setScale(RECOVERY_SCALE);
    // On phones the whole card is the button.
    Clip& touched = BUILD_MOBILE ? *card : *button;
    // The card is captured as a plain pointer: a Ref would let the card own a callback that owns
    // the card. recoveryCards keeps it alive.
    touched.setOnClickCallback(
        Callback(this, [this, &item, card = card.get()] { onRecoveryPick(item, *card); }));
    recoveryCards.push_back(card);
}

void EnergyAddWindow::centerRecoveryItems()
{
    if (recoveryCards.empty())
        return;
    const Point area = contentArea();
    // The cards are spaced by the first one's width, and x is the middle of a card. With a step of
    // 600, three cards and an area of 2000, they stand at 400, 1000 and 1600.
    const double step = recoveryCards.front()->width() + RECOVERY_GAP;
    double x = (area.x - step * static_cast<double>(recoveryCards.size() - 1)) / 2;
    for (const Ref<Clip>& card : recoveryCards) {
        card->moveTo({x, area.y / 2});
        x += step;
    }
}

void EnergyAddWindow::onRecoveryPick(Item& item, Clip& card)
{
    // The Refs keep the item and the card alive until the callback runs. It animates from the card
    // before hiding the window.
    BuffsController::onBuffBuy(item, Callback(this, [this, item = Ref(&item), card = Ref(&card)] {
                                   BuffsController::animate(*item, card.get());
                                   hide();
                               }));
}

}
