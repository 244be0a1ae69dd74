/*
 * Decides whether a gift comes from the inventory, costs a price or is free.
 */
#include "staticData/items/GiftInfo.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Item.h"
#include "staticData/items/Items.h"

namespace quenbrook {

GiftInfo::GiftInfo(const Value& record, Item& item) : item(item), level(record["giftlevel"].toInt())
{
    // Only the first listed price counts, and with none listed price stays empty.
    if (std::vector<Value> prices = record["giftprice"].values(); !prices.empty()) {
        const Value& first = prices.front();
        price = make<ItemCount>(Ref(Game::getStaticData()->getItems()->getById(first["id"].toInt())),
                                first["count"].toInt());
    }
    // A gifttype other than 0 wins over a price, which is still kept and returned by getPrice.
    if (record["gifttype"].toInt() != 0)
        type = GiftType::INVENTORY;
    else
        type = price ? GiftType::MONEY : GiftType::FREE;
}

}
