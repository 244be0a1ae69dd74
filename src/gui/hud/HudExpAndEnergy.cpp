#include "gui/hud/HudExpAndEnergy.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Clip* HudExpAndEnergy::getContent() const
{
    notBuiltYet("HudExpAndEnergy.getContent");
    return nullptr;
}

}
