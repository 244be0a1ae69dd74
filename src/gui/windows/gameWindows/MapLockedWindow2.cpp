#include "gui/windows/gameWindows/MapLockedWindow2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<MapLockedWindow2> MapLockedWindow2::of(UserMap& userMap, UserQuestTask* task)
{
    notBuiltYet("MapLockedWindow2.of");
    return make<MapLockedWindow2>();
}

}
