#include "gui/hud/HudContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

HudMoneyPanel* HudContainer::getMoneyPanel() const
{
    notBuiltYet("HudContainer.getMoneyPanel");
    return nullptr;
}

HudExpAndEnergy* HudContainer::getExpAndEnergyPanel() const
{
    notBuiltYet("HudContainer.getExpAndEnergyPanel");
    return nullptr;
}

HudBottom* HudContainer::getBottomPanel() const
{
    notBuiltYet("HudContainer.getBottomPanel");
    return nullptr;
}

PVPRightPanel* HudContainer::getPVPRightPanel() const
{
    notBuiltYet("HudContainer.getPVPRightPanel");
    return nullptr;
}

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
