/*
 * Tells whether a collection can be assembled from what the player holds, and has it assembled.
 * The checks read the player's current items and areas and store nothing here. createCollection
 * sends the request only if isComplete agrees, then applies the reply to the user before its
 * caller hears the result.
 */
#include "userData/collections/UserCollections.h"

#include "core/Game.h"
#include "global/AMF.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/areas/Area.h"
#include "staticData/collections/Collections.h"
#include "userData/UserData.h"
#include "userData/areas/UserAreas.h"
#include "userData/items/UserItems.h"
#include "userData/quests/UserQuests.h"

#include <algorithm>

namespace quenbrook {

namespace {

// An empty list passes, so a collection without charges needs its items alone.
bool hasAll(const ItemCounts& parts)
{
    return std::ranges::all_of(parts, [](const Ref<ItemCount>& part) {
        return Game::getUser()->getItems()->getCount(part->getItem()) >= part->getCount();
    });
}

}

bool UserCollections::isComplete(const Collection& collection) const
{
    return isCompleteCharges(collection) && isCompleteItems(collection);
}

bool UserCollections::isCompleteItems(const Collection& collection) const
{
    return hasAll(collection.getItems());
}

bool UserCollections::isCompleteCharges(const Collection& collection) const
{
    return hasAll(collection.getCharge());
}

// A land that the player doesn't have yet counts as not grown enough. If level 3 is needed, 3
// passes and 2 doesn't.
bool UserCollections::isEnableCollectionByPortalLevel(const Collection& collection) const
{
    if (!collection.getNeedArea())
        return true;
    const UserArea* area = Game::getUser()->getAreas()->getById(collection.getNeedArea()->getId());
    return area && area->getPortalLevel() >= collection.getNeedPortal();
}

int UserCollections::getCollectedCount() const
{
    const UserItems& items = *Game::getUser()->getItems();
    return static_cast<int>(
        std::ranges::count_if(Game::getStaticData()->getCollections()->getAll(), [&items](const auto& entry) {
            return items.wasInInventory(entry.second->getResultItem());
        }));
}

void UserCollections::createCollection(const Collection& collection, Callback<bool> callback)
{
    // The callback isn't called in this case.
    if (!isComplete(collection))
        return;
    auto onReply = [callback](const Value& reply) {
        const bool isDone = !reply["error"].isSet();
        // Must come before changeUser, which may raise the level. The reply is applied even if it
        // reports an error.
        UserData::LEVELUP_POPUP_DISABLE();
        AMF::changeUser(reply);
        Game::getUser()->getQuests()->update({}, true);
        // After a success with a callback, the windows stay held back and the caller has to enable
        // them again.
        if (!isDone || !callback)
            UserData::LEVELUP_POPUP_ENABLE();
        callback(isDone);
    };
    Queries::chargeCollectionRaw(collection.getId(), Callback(this, onReply));
}

}
