#include "staticData/phenomenons/Phenomen.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

std::string Phenomen::getName() const
{
    notBuiltYet("Phenomen.getName");
    return "";
}

Item* Phenomen::getKickItem() const
{
    notBuiltYet("Phenomen.getKickItem");
    return nullptr;
}

ItemCounts Phenomen::getFriendKickItemCounts() const
{
    notBuiltYet("Phenomen.getFriendKickItemCounts");
    return {};
}

ItemCounts Phenomen::getCanFriendFindItems() const
{
    notBuiltYet("Phenomen.getCanFriendFindItems");
    return {};
}

}
