#include "staticData/monsters/Monsters.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Monsters::Monsters(const Value&)
{
    notBuiltYet("Monsters");
}

Monster* Monsters::getById(int) const
{
    notBuiltYet("Monsters.getById");
    return nullptr;
}

std::string Monsters::getPossibleMonsterHint() const
{
    notBuiltYet("Monsters.getPossibleMonsterHint");
    return "";
}

}
