#include "staticData/quests/Quest.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

std::string Quest::getName() const
{
    notBuiltYet("Quest.getName");
    return {};
}

}
