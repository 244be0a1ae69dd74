#include "gui/hud/HudCurrentTask.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void HudCurrentTask::onStageResize(Clip& bar)
{
    notBuiltYet("HudCurrentTask.onStageResize");
}

}
