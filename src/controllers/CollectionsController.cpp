/*
 * Announces completed collections once, at a moment when the window can be seen. The two listeners
 * set up in onMade drive it. A full collection opens its window at once or, inside a level, waits
 * in `filledInLevel` for tellFilledInLevel, while an update of the user's data clears `told` of
 * collections no longer complete.
 */
#include "controllers/CollectionsController.h"

#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/windows/collections/CollectionsWindow2.h"
#include "gui/windows/collections/FullCollectionWindow.h"
#include "otherutils/EventController.h"
#include "userData/UserData.h"
#include "userData/collections/UserCollections.h"
#include "userData/items/UserItems.h"

#include <algorithm>
#include <utility>

namespace quenbrook {

void CollectionsController::onMade()
{
    EventController::addEventListener(Game::getInstance(), UserDataEvent::COLLECTION_FULL,
                                      Callback(this, &CollectionsController::onCollectionFull));
    EventController::addEventListener(Game::getInstance(), UserDataEvent::UPDATED,
                                      Callback(this, &CollectionsController::forgetBaked));
}

void CollectionsController::showWindow(Collection* collection)
{
    CollectionsWindow2::of(collection);
}

void CollectionsController::onCollectionFull(Event& event)
{
    const Ref<Collection> collection = event.dataAs<Ref<Collection>>();
    // A collection that fails the inventory check isn't marked as told, so a later event can still
    // announce it.
    if (!Game::getUser()->getItems()->wasInInventory(collection->getResultItem()) ||
        std::ranges::count(told, collection) > 0)
        return;
    told.push_back(collection);
    // There it would lie below the level's prize.
    if (Game::inGame())
        filledInLevel.push_back(collection);
    else
        FullCollectionWindow::of(*collection);
}

void CollectionsController::forgetBaked()
{
    // Once forgotten here, a collection that is filled again can be announced again.
    std::erase_if(told, [](const Ref<Collection>& collection) {
        return !Game::getUser()->getCollections()->isCompleteItems(*collection);
    });
}

void CollectionsController::tellFilledInLevel()
{
    // The member is emptied before the first window opens, so a second call finds nothing left to
    // repeat.
    for (const Ref<Collection>& collection : std::exchange(filledInLevel, {}))
        FullCollectionWindow::of(*collection);
}

}
