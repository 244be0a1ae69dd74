#include "gui/hud/HudMoneyPanel.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Clip* HudMoneyPanel::getContent() const
{
    notBuiltYet("HudMoneyPanel.getContent");
    return nullptr;
}

}
