#include "userData/monsters/UserMonster.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Monster* UserMonster::getMonster() const
{
    notBuiltYet("UserMonster.getMonster");
    return nullptr;
}

int UserMonster::getId() const
{
    notBuiltYet("UserMonster.getId");
    return 0;
}

int UserMonster::getAreaId() const
{
    notBuiltYet("UserMonster.getAreaId");
    return 0;
}

int UserMonster::getMonsterId() const
{
    notBuiltYet("UserMonster.getMonsterId");
    return 0;
}

}
