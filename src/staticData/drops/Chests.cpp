/*
 * Gathers the items that the drops of the three chests can give, each once and without base items,
 * by looking up reward ids among the drops, which must be loaded before.
 */
#include "staticData/drops/Chests.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/drops/Drops.h"
#include "staticData/items/Item.h"

#include <algorithm>

namespace quenbrook {

Chests::Chests(const Value& records)
{
    for (int chest = 1; chest <= 3; ++chest) {
        for (const Value& reward : records[chest]["rwrds"].values()) {
            const Drop* drop = Game::getStaticData()->getDrops()->getById(reward["id"].toInt());
            // A reward whose drop is unknown is skipped, and the rest still count.
            if (!drop)
                continue;
            for (const Ref<ItemCount>& entry : drop->getItems(false, true)) {
                Ref<Item> item(entry->getItem());
                if (item->needShowInDrop() &&
                    std::find(canFindItems.begin(), canFindItems.end(), item) == canFindItems.end())
                    canFindItems.push_back(std::move(item));
            }
        }
    }
}

Chests::~Chests() = default;

}
