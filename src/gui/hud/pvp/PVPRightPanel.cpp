#include "gui/hud/pvp/PVPRightPanel.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Clip* PVPRightPanel::getContent() const
{
    notBuiltYet("PVPRightPanel.getContent");
    return nullptr;
}

}
