#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class UserMap;
class UserQuestTask;

class MapLockedWindow2 : public CommonWindow {
public:
    static Ref<MapLockedWindow2> of(UserMap& userMap, UserQuestTask* task);
};

}
