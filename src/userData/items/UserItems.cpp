#include "userData/items/UserItems.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

int UserItems::getCount(const Item* item, bool real) const
{
    notBuiltYet("UserItems.getCount");
    return 0;
}

}
