#include "controllers/CollectionsController.h"

#include "core/Game.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/windows/collections/CollectionsWindow2.h"
#include "gui/windows/collections/FullCollectionWindow.h"
#include "otherutils/EventController.h"
#include "staticData/collections/Collection.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

namespace quenbrook {

void CollectionsController::onMade()
{
    EventController::addEventListener(Game::getInstance(), UserDataEvent::COLLECTION_FULL,
                                      Callback(this, &CollectionsController::onCollectionFull));
}

void CollectionsController::showWindow(Collection* collection)
{
    CollectionsWindow2::of(collection);
}

void CollectionsController::onCollectionFull(Event& event)
{
    const Ref<Collection> collection = event.dataAs<Ref<Collection>>();
    if (Game::getUser()->getItems()->wasInInventory(collection->getResultItem()))
        FullCollectionWindow::of(*collection);
}

}
