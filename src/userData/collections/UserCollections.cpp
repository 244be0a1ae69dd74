#include "userData/collections/UserCollections.h"

#include "core/Game.h"
#include "staticData/collections/Collection.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"

#include <algorithm>

namespace quenbrook {

namespace {

bool hasAll(const ItemCounts& parts)
{
    return std::ranges::all_of(parts, [](const Ref<ItemCount>& part) {
        return Game::getUser()->getItems()->getCount(part->getItem()) >= part->getCount();
    });
}

}

bool UserCollections::isComplete(const Collection& collection) const
{
    return hasAll(collection.getItems()) && hasAll(collection.getCharge());
}

bool UserCollections::isCompleteItems(const Collection& collection) const
{
    return hasAll(collection.getItems());
}

}
