#include "staticData/items/Items.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Item* Items::getMoney1Item() const
{
    notBuiltYet("Items.getMoney1Item");
    return nullptr;
}

Item* Items::getMoney2Item() const
{
    notBuiltYet("Items.getMoney2Item");
    return nullptr;
}

}
