#include "gui/collectionItemsPanel/CollectionItem.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/Utils.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

namespace {

constexpr double SCALE = 0.5;
// Seconds
constexpr double SLIDING_TIME = 0.5;
constexpr double RESTING_TIME = 2;

}

CollectionItem::CollectionItem(Collection& collection, const Item& newItem)
    : collection(&collection), newItem(newItem)
{
}

CollectionItem::~CollectionItem() = default;

void CollectionItem::onMade()
{
    Clip::onMade();
    content = addChild($clip("collection_panel_new"));
    content->setScale(SCALE);
    content->need<ClipText>("text").setShrinkingText(collection->getName());
    if (const Item* result = collection->getResultItem())
        content->need<Clip>("icon").addChild(result->getIcon(1.5));
    for (int slot = 0; slot < int(collection->getItems().size()); ++slot)
        drawItem(slot, collection->getItems()[size_t(slot)]->getItem() != &newItem);
}

int CollectionItem::slotOf(const Item& item) const
{
    const ItemCounts& needed = collection->getItems();
    auto found = std::ranges::find(needed, &item, &ItemCount::getItem);
    return found == needed.end() ? -1 : int(found - needed.begin());
}

Clip& CollectionItem::iconOf(int slot) const
{
    return content->need<Clip>("item_" + std::to_string(slot) + ".icon");
}

void CollectionItem::drawItem(int slot, bool hasArrived)
{
    const Item* item = collection->getItems()[size_t(slot)]->getItem();
    const int count = Game::getUser()->getItems()->getCount(item) - (hasArrived ? 0 : 1);
    Clip& icon = iconOf(slot);
    SpriteUtils::removeAllChilds(&icon);
    icon.addChild(item->getIcon());
    icon.setAlpha(count > 0 ? 1 : 0.5);
    content->need<ClipText>("count_" + std::to_string(slot)).setText(std::to_string(count));
}

void CollectionItem::addFlyingItem(Item& item)
{
    Utils::addIfNotExists<const Item*>(items, &item);
}

void CollectionItem::show()
{
    if (items.size() > 1)
        return;
    isHiding = false;
    startIn(sliding, tween(this, SLIDING_TIME).x(-width(), 0).alpha(0, 1));
}

Point CollectionItem::getTargetPoint(const Item& item)
{
    const int slot = slotOf(item);
    if (slot < 0)
        return {};
    setX(0);
    return iconOf(slot).parent()->localToGlobal({});
}

void CollectionItem::onItemDown(const Item& item)
{
    const int slot = slotOf(item);
    if (Utils::removeFromArray(items, &item) && slot >= 0) {
        drawItem(slot, true);
        SpriteUtils::zoomSprite(iconOf(slot), 1.5, 0.3, false);
    }
    if (items.empty()) {
        waiting.stop();
        waiting = after(RESTING_TIME, Callback(this, &CollectionItem::hide));
    }
}

void CollectionItem::hide()
{
    if (std::exchange(isHiding, true))
        return;
    startIn(sliding, tween(this, SLIDING_TIME).x(-width()).onComplete(Callback(this, [this] {
        removeFromParent(true);
    })));
}

}
