#include "gui/hud/HudBottom.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Clip* HudBottom::getContent() const
{
    notBuiltYet("HudBottom.getContent");
    return nullptr;
}

}
