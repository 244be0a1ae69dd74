#include "staticData/monsters/Monster.h"

#include "customDisplayObjects/Clip.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

std::string Monster::getName() const
{
    notBuiltYet("Monster.getName");
    return "";
}

Ref<Clip> Monster::getIcon(double) const
{
    notBuiltYet("Monster.getIcon");
    return make<Clip>();
}

ItemCounts Monster::getCanFindItems(bool, bool) const
{
    notBuiltYet("Monster.getCanFindItems");
    return {};
}

ItemCounts Monster::getNeedItemCounts(bool) const
{
    notBuiltYet("Monster.getNeedItemCounts");
    return {};
}

int Monster::getNeedEnergy() const
{
    notBuiltYet("Monster.getNeedEnergy");
    return 0;
}

}
