#include "userData/collections/UserCollections.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

bool UserCollections::isCompleteItems(const Collection&) const
{
    notBuiltYet("UserCollections.isCompleteItems");
    return false;
}

}
