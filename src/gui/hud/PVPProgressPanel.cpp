#include "gui/hud/PVPProgressPanel.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

PVPProgressPanel::PVPProgressPanel(PVPFightController&)
{
    notBuiltYet("PVPProgressPanel");
}

void PVPProgressPanel::free()
{
    notBuiltYet("PVPProgressPanel.free");
}

void PVPProgressPanel::onStageResize()
{
    notBuiltYet("PVPProgressPanel.onStageResize");
}

}
