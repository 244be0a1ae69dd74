#include "gui/hud/targetsPanel/TargetsPanel.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void TargetsPanel::showHelper()
{
    notBuiltYet("TargetsPanel.showHelper");
}

Clip* TargetsPanel::getContent() const
{
    notBuiltYet("TargetsPanel.getContent");
    return nullptr;
}

}
