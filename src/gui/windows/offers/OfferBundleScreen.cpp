/*
 * Shows a bundle as a chest that opens and throws out its contents. onMade builds a closed chest
 * and fills the slots, all transparent; showParts then starts a chain in which the chest fades in,
 * opens, and lets the gems and items appear. Gems are shown as a number of their own, so they are
 * taken out of the item list. The slots vector carries the filled slots from drawItems to
 * showItems, and its order decides which flies first.
 */
#include "gui/windows/offers/OfferBundleScreen.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "gui/windows/offers/PackView.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/Numbers.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/bank/UserBankItem.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int SLOTS = 6;
constexpr double BEFORE_ICON = 20;
// Gems and six things.
constexpr size_t FULL_CHEST = 7;

// The slots in the order in which things fly there.
std::vector<int> slotsFor(const ItemCounts& items)
{
    // The size is taken with the gems still in the list, so seven means six things and six slots.
    if (items.size() == FULL_CHEST)
        return {4, 0, 1, 2, 3, 5};
    return {0, 1, 2, 3};
}

}

OfferBundleScreen::OfferBundleScreen(UserOffer& offer, UserBankItem& pack, std::string character,
                                     const Look& look, OfferBuy buy)
    : OfferPackScreen(look.symbol, offer, pack, look.ribbon, std::move(buy)),
      look(look),
      character(std::move(character))
{
}

OfferBundleScreen::~OfferBundleScreen() = default;

void OfferBundleScreen::onMade()
{
    OfferPackScreen::onMade();
    drawCharacter({.name = character});
    chest = chestHolder->addChild($anim("offer_hell_chest", {}, "close_idle"));
    chest->setScale(2);
    // Holds the lid closed until openChest plays the sequence.
    chest->stop();
    chestHolder->setAlpha(0);
    drawBuyButton(1.5);
    drawGems();
    drawItems();
}

void OfferBundleScreen::drawGems()
{
    gems->setShrinkingText(std::to_string(pack->getBuyDrop()->getMoney2()));
    const double text = gems->textBounds().width, icon = gemsIcon->width();
    // Centres number and icon as one block around zero. A text of 100 and an icon of 40 start at
    // -(100 + 20 + 20) / 2 = -70, and the icon goes to -70 + 100 + 20 = 50.
    gems->setX(-(text + BEFORE_ICON + icon / 2) / 2);
    gemsIcon->setX(gems->x() + text + BEFORE_ICON);
    gems->setAlpha(0);
    gemsIcon->setAlpha(0);
}

void OfferBundleScreen::drawItems()
{
    const Item* gem = Game::getStaticData()->getItems()->getMoney2Item();
    ItemCounts items = pack->getBuyDrop()->getItems(true, true);
    // Has to come before the gems are erased, because FULL_CHEST counts them.
    const std::vector<int> order = slotsFor(items);
    std::erase_if(items, [gem](const auto& item) { return item->getItem() == gem; });
    for (int i = 0; i < SLOTS; ++i)
        container->need("item_" + std::to_string(i)).setVisible(false);
    for (size_t i : order) {
        // The short order names four slots even when fewer things are left: with three, index 3 is
        // skipped and its slot stays hidden.
        if (i >= items.size())
            continue;
        Ref<Clip> slot = container->part<Clip>("item_" + std::to_string(i));
        PackView::showItem(*slot, items[i]->getItem()->getIcon(2), items[i]->getCount());
        PackView::addHint(*slot, *items[i]->getItem());
        slot->setVisible(true);
        slot->setAlpha(0);
        // The count has its own alpha, since flyOut brings it in later than the slot.
        slot->need("count").setAlpha(0);
        slots.push_back(slot);
    }
}

void OfferBundleScreen::onStageResize()
{
    OfferPackScreen::onStageResize();
    const Point area = contentArea();
    const int middleX = cut(area.x / 2), middleY = cut(area.y / 2);
    pers->moveTo({std::max(300.0, middleX / 2 + look.persShift), area.y});
    // The button and items are placed from the chest, so it moves first. On a height of 800 it
    // stands at 400 + 200 + 150 = 750.
    chestHolder->moveTo({middleX + 300.0, middleY + (area.y - middleY) / 2 + 150});
    buyHolder->moveTo({chestHolder->x(), chestHolder->y() + 40});
    container->moveTo({chestHolder->x(), chestHolder->y() - 80});
}

// Showing

void OfferBundleScreen::showParts()
{
    OfferPackScreen::showParts();
    after(look.chestDelay, Callback(this, [this] {
              showAlpha(chestHolder.get()).then(Callback(this, &OfferBundleScreen::openChest));
          }));
}

void OfferBundleScreen::openChest()
{
    // The delays below all count from here, not from one another.
    chest->playSequence({"open", "open_idle"});
    after(0.25, Callback(this, [] { Game::getSoundController()->playHalloweenChestOpen(); }));
    after(0.3, Callback(this, &OfferBundleScreen::showBuyButton));
    after(0.6, Callback(this, &OfferBundleScreen::showItems));
}

void OfferBundleScreen::showItems()
{
    showAlpha(gems.get());
    showAlpha(gemsIcon.get());
    double delay = 0;
    for (const Ref<Clip>& slot : slots) {
        flyOut(*slot, delay);
        delay += 0.1;
    }
}

void OfferBundleScreen::flyOut(Clip& slot, double delay)
{
    // The slots live in the container, so the chest's place is needed in the container's
    // coordinates.
    const Point from = SpriteUtils::translateCoords(*chestHolder, *container);
    tween(slot, 0.5).x(from.x, slot.x()).y(from.y, slot.y()).alpha(0, 1).ease(backOut()).delay(delay).start();
    // The count starts before its slot lands: with a delay of 0.2 the slot flies from 0.2 to 0.7
    // and the count fades in from 0.5 to 1.2.
    tween(slot.need("count"), 0.7).alpha(1).delay(delay + 0.3).start();
}

}
