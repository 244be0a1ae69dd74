#include "game/area/AreaContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void AreaContainer::unload()
{
    notBuiltYet("AreaContainer.unload");
}

void AreaContainer::free()
{
    notBuiltYet("AreaContainer.free");
}

}
