#include "gui/hud/boostsPanel/BoostsPanel.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Sprite* BoostsPanel::getBoostIcon(const Item&) const
{
    notBuiltYet("BoostsPanel.getBoostIcon");
    return nullptr;
}

}
