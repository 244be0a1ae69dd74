/*
 * Fills a charm's card with its icon, name, owned count and a button that uses the charm or shows
 * its price. fill rebuilds the picture and the button from the user data, takes the fitting button
 * from drawButton, and hands a tap to BuffsWindow::onPick. onMade listens for UPDATED and marks
 * the row's data stale, so count and button follow a purchase.
 */
#include "gui/windows/buffs/BuffItemClip.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/GameChecks.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/buffs/BuffsWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/shop/ShopItem.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

namespace {

constexpr double BUTTON_SCALE = 0.9;
constexpr double BUTTON_WIDTH = 255;
constexpr Point BUTTON_PLACE{23, 190};

// Checks just prices in the money1 item. A price in another item never counts as too dear, so
// drawButton leaves that button open.
bool isTooDear(const ItemCount& price)
{
    return price.getItem() == Game::getStaticData()->getItems()->getMoney1Item() &&
           !Game::getChecks()->money1(price.getCount());
}

}

BuffItemClip::BuffItemClip(BuffsWindow& window, double width)
    : SymbolRow("buff_item_content"), window(&window), cardWidth(width)
{
}

BuffItemClip::~BuffItemClip() = default;

void BuffItemClip::onMade()
{
    SymbolRow::onMade();
    setSize(cardWidth, HEIGHT);
    // The symbol is WIDTH wide, so a wider card centres it: at 317 it moves by (317 - 287) / 2 =
    // 15, at 287 it stays at 0.
    getContent().setX((cardWidth - WIDTH) / 2);
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, [this] { invalidate(DATA); }));
}

void BuffItemClip::fill(Item& item)
{
    const int owned = Game::getUser()->getItems()->getCount(&item);
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(item.getIcon(1.05));
    title->setShrinkingText(item.getDescShort());
    count->setShrinkingText(owned > 0 ? "x" + std::to_string(owned) : "");

    getContent().need("btn").removeFromParent(true);
    Ref<CommonButton> button = getContent().addChild(drawButton(item, owned));
    // The new button takes over the name, or need("btn") above would not find it on the next fill.
    getContent().setMember("btn", button);
    // On phones the whole card is the button.
    Clip& touched = BUILD_PHONE ? getContent() : *button;
    touched.setOnClickCallback(Callback(this, [this, &item] { window->onPick(item, getContent()); }));
}

Ref<CommonButton> BuffItemClip::drawButton(Item& item, int owned) const
{
    const ShopItem* position = item.getPriceForOne();
    const ItemCount* price = position ? position->getPrice() : nullptr;
    Ref<CommonButton> button = owned > 0 || !price
                                   ? CommonButton::text($("use"), CommonButtonType::GREEN_2)
                                   : CommonButton::ofItemCount(std::to_string(price->getCount()),
                                                               price->getItem(), CommonButtonType::ORANGE_2);
    button->setScale(BUTTON_SCALE);
    button->setWidth(BUTTON_WIDTH);
    button->alignContentByWidth();
    button->moveTo(BUTTON_PLACE);
    // With none owned and no price the green button shows, but locked. Owning one opens it
    // whatever the price.
    if (owned == 0 && (!price || isTooDear(*price)))
        button->lock(Locked::GREY);
    return button;
}

}
