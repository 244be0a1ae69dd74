#include "gui/collectionItemsPanel/CollectionItems.h"

#include "core/Game.h"
#include "gui/collectionItemsPanel/CollectionItem.h"
#include "gui/containers/DropContainer.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Item.h"

namespace quenbrook {

namespace {

constexpr double MARGIN = 20;
constexpr double STEP = 150;

}

void CollectionItems::onMade()
{
    Clip::onMade();
    setX(MARGIN);
    EventController::addEventListener(
        Game::getInstance(), DropContainer::DROP_COLLECTED,
        Callback(this, [this](Event& event) { onDropCollected(event.dataAs<Ref<DropMovie>>()->getItem()); }));
}

Point CollectionItems::expect(Item& item)
{
    CollectionItem& card = getItemByCollection(*item.getCollection(), item);
    card.addFlyingItem(item);
    card.show();
    return card.getTargetPoint(item);
}

void CollectionItems::onDropCollected(Item& item)
{
    if (Collection* collection = item.getCollection())
        getItemByCollection(*collection, item).onItemDown(item);
}

CollectionItem& CollectionItems::getItemByCollection(Collection& collection, const Item& item)
{
    for (int i = 0; i < numChildren(); ++i)
        if (auto* card = dynamic_cast<CollectionItem*>(getChildAt(i)); &card->getCollection() == &collection)
            return *card;
    Ref<CollectionItem> card = addChild(make<CollectionItem>(collection, item));
    card->setY(Game::getStage()->stageHeight() - MARGIN - numChildren() * STEP);
    return *card;
}

void CollectionItems::hideFirstItem()
{
    if (numChildren() > 0)
        dynamic_cast<CollectionItem&>(*getChildAt(0)).hide();
}

}
