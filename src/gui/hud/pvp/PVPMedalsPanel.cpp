#include "gui/hud/pvp/PVPMedalsPanel.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void PVPMedalsPanel::show()
{
    notBuiltYet("PVPMedalsPanel.show");
}

void PVPMedalsPanel::hide()
{
    notBuiltYet("PVPMedalsPanel.hide");
}

void PVPMedalsPanel::onUserUpdate()
{
    notBuiltYet("PVPMedalsPanel.onUserUpdate");
}

void PVPMedalsPanel::onStageResize()
{
    notBuiltYet("PVPMedalsPanel.onStageResize");
}

}
