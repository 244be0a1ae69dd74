#include "gui/collectionItemsPanel/CollectionItems.h"

#include "core/Game.h"
#include "gui/collectionItemsPanel/CollectionItem.h"
#include "gui/containers/DropContainer.h"
#include "otherutils/EventController.h"
#include "platform/display/Stage.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Item.h"

#include <algorithm>
#include <utility>

namespace quenbrook {

namespace {

constexpr double MARGIN = 20;
constexpr double STEP = 150;
// On low screens they stand closer, so that the title of a window above them stays free.
constexpr int PLACES = 4;
constexpr double TITLE_HEIGHT = 115;

double heightOf(int place, double screenHeight)
{
    const double first = screenHeight - MARGIN - STEP;
    return first - place * std::min(STEP, (first - TITLE_HEIGHT) / (PLACES - 1));
}

}

void CollectionItems::onMade()
{
    Clip::onMade();
    setX(MARGIN);
    screenHeight = Game::getStage()->stageHeight();
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, &CollectionItems::onStageResize));
    EventController::addEventListener(
        Game::getInstance(), DropContainer::DROP_COLLECTED,
        Callback(this, [this](Event& event) { onDropCollected(event.dataAs<Ref<DropMovie>>()->getItem()); }));
}

// Each keeps its place above the others.
void CollectionItems::onStageResize()
{
    const double before = std::exchange(screenHeight, Game::getStage()->stageHeight());
    for (int i = 0; i < numChildren(); ++i)
        for (int place = 0; place < PLACES; ++place)
            if (getChildAt(i)->y() == heightOf(place, before)) {
                getChildAt(i)->setY(heightOf(place, screenHeight));
                break;
            }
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
    const double y = heightOf(freePlace(), screenHeight);
    // Behind the one below it, of which the upper edge matters more.
    Ref<CollectionItem> card = addChildAt(make<CollectionItem>(collection, item), 0);
    card->setY(y);
    return *card;
}

int CollectionItems::freePlace() const
{
    const auto isTaken = [this](int place) {
        for (int i = 0; i < numChildren(); ++i)
            if (getChildAt(i)->y() == heightOf(place, screenHeight))
                return true;
        return false;
    };
    int place = 0;
    while (place < PLACES - 1 && isTaken(place))
        ++place;
    return place;
}

void CollectionItems::hideFirstItem()
{
    if (numChildren() > 0)
        dynamic_cast<CollectionItem&>(*getChildAt(numChildren() - 1)).hide();
}

}
