#include "userData/collections/UserCollections.h"

#include "core/Game.h"
#include "staticData/collections/Collection.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

bool UserCollections::isCompleteItems(const Collection& collection) const
{
    return std::ranges::all_of(collection.getItems(), [](const Ref<ItemCount>& part) {
        return Game::getUser()->getItems()->getCount(part->getItem()) >= part->getCount();
    });
}

}
