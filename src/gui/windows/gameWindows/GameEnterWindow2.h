#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class MapMode;
class UserMap;
class UserMonster;
class UserQuestTask;

class GameEnterWindow2 : public CommonWindow {
public:
    static Ref<GameEnterWindow2> ofUserMap(UserMap& userMap, MapMode* mode, UserQuestTask* task);
    static Ref<GameEnterWindow2> ofMonster(UserMonster& userMonster, UserQuestTask* task);
    // For which it was opened, or none.
    static UserQuestTask* getTask();
};

}
