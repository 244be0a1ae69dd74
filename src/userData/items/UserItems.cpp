#include "userData/items/UserItems.h"

#include "staticData/items/Item.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

UserItems::UserItems() = default;
UserItems::~UserItems() = default;

int UserItems::getCount(const Item*, bool) const
{
    notBuiltYet("UserItems.getCount");
    return 0;
}

bool UserItems::wasInInventory(const Item*) const
{
    notBuiltYet("UserItems.wasInInventory");
    return false;
}

}
