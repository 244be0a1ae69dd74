#include "gui/hud/HudContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void HudContainer::onStageResize()
{
    notBuiltYet("HudContainer.onStageResize");
}

void HudContainer::updateCommunity()
{
    notBuiltYet("HudContainer.updateCommunity");
}

void HudContainer::moveEnergyToTop()
{
    notBuiltYet("HudContainer.moveEnergyToTop");
}

}
