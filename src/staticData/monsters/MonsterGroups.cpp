#include "staticData/monsters/MonsterGroups.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

MonsterGroups::MonsterGroups(const Value&)
{
    notBuiltYet("MonsterGroups");
}

}
