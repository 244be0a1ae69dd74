#include "gui/windows/gameWindows/GameEnterWindow2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<GameEnterWindow2> GameEnterWindow2::ofUserMap(UserMap& userMap, MapMode* mode, UserQuestTask* task)
{
    notBuiltYet("GameEnterWindow2.ofUserMap");
    return make<GameEnterWindow2>();
}

Ref<GameEnterWindow2> GameEnterWindow2::ofMonster(UserMonster& userMonster, UserQuestTask* task)
{
    notBuiltYet("GameEnterWindow2.ofMonster");
    return make<GameEnterWindow2>();
}

UserQuestTask* GameEnterWindow2::getTask()
{
    notBuiltYet("GameEnterWindow2.getTask");
    return nullptr;
}

}
