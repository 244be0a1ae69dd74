#include "userData/monsters/UserMonsters.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserMonsters::update(const Value&, const Value&)
{
    notBuiltYet("UserMonsters.update");
}

bool UserMonsters::wasMonstersOnArea(int) const
{
    notBuiltYet("UserMonsters.wasMonstersOnArea");
    return false;
}

void UserMonsters::addParamsToAddMonstersQuery(int, const Value&) const
{
    notBuiltYet("UserMonsters.addParamsToAddMonstersQuery");
}

}
