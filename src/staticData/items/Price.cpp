#include "staticData/items/Price.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

namespace quenbrook {

Ref<ItemCount> priceOf(const Value& its)
{
    const Value price = its["1"];
    Item* item = Game::getStaticData()->getItems()->getById(price["id"].toInt());
    return item ? make<ItemCount>(Ref(item), price["cnt"].toInt()) : nullptr;
}

}
