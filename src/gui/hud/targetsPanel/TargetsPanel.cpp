#include "gui/hud/targetsPanel/TargetsPanel.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Point TargetsPanel::getTurnsTargetPoint() const
{
    notBuiltYet("TargetsPanel.getTurnsTargetPoint");
    return {};
}

void TargetsPanel::updateMoves(int, bool)
{
    notBuiltYet("TargetsPanel.updateMoves");
}

Clip* TargetsPanel::getContent() const
{
    notBuiltYet("TargetsPanel.getContent");
    return nullptr;
}

void TargetsPanel::showHelper()
{
    notBuiltYet("TargetsPanel.showHelper");
}

}
