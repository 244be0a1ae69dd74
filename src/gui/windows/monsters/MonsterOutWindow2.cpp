#include "gui/windows/monsters/MonsterOutWindow2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MonsterOutWindow2::of(Monster& monster, const ItemCounts& foundItems, const Value& data)
{
    notBuiltYet("MonsterOutWindow2.of");
}

}
