#include "userData/monsters/UserMonster.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Monster* UserMonster::getMonster() const
{
    notBuiltYet("UserMonster.getMonster");
    return nullptr;
}

}
