#include "gui/containers/DropContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

int DropContainer::getDroppedItemsCount(const Item&) const
{
    notBuiltYet("DropContainer.getDroppedItemsCount");
    return 0;
}

void DropContainer::dropFromServer(const Value&, bool, bool)
{
    notBuiltYet("DropContainer.dropFromServer");
}

void DropContainer::dropItem(const ItemCount&, const Point&)
{
    notBuiltYet("DropContainer.dropItem");
}

}
