#include "gui/hud/pvp/PVPRightPanel.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void PVPRightPanel::toPVPArea()
{
    notBuiltYet("PVPRightPanel.toPVPArea");
}

void PVPRightPanel::hide()
{
    notBuiltYet("PVPRightPanel.hide");
}

void PVPRightPanel::beforeToArea()
{
    notBuiltYet("PVPRightPanel.beforeToArea");
}

void PVPRightPanel::onLoaderOut()
{
    notBuiltYet("PVPRightPanel.onLoaderOut");
}

void PVPRightPanel::onTimer()
{
    notBuiltYet("PVPRightPanel.onTimer");
}

void PVPRightPanel::onUserUpdate()
{
    notBuiltYet("PVPRightPanel.onUserUpdate");
}

void PVPRightPanel::onStageResize()
{
    notBuiltYet("PVPRightPanel.onStageResize");
}

Clip* PVPRightPanel::getContent() const
{
    notBuiltYet("PVPRightPanel.getContent");
    return nullptr;
}

}
