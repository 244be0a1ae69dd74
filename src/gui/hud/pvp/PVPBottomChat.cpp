#include "gui/hud/pvp/PVPBottomChat.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void PVPBottomChat::onStageResize()
{
    notBuiltYet("PVPBottomChat.onStageResize");
}

void PVPBottomChat::onUserUpdate()
{
    notBuiltYet("PVPBottomChat.onUserUpdate");
}

}
