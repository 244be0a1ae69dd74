#include "game/area/AreaContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

AreaContainer::AreaContainer(UserArea&, bool)
{
    notBuiltYet("AreaContainer");
}

UserArea* AreaContainer::getUserArea() const
{
    notBuiltYet("AreaContainer.getUserArea");
    return nullptr;
}

void AreaContainer::unload()
{
    notBuiltYet("AreaContainer.unload");
}

void AreaContainer::free()
{
    notBuiltYet("AreaContainer.free");
}

AreaViewPort* AreaContainer::getViewPort() const
{
    notBuiltYet("AreaContainer.getViewPort");
    return nullptr;
}

void AreaContainer::zoomToPortal()
{
    notBuiltYet("AreaContainer.zoomToPortal");
}

void AreaContainer::targetToPortal()
{
    notBuiltYet("AreaContainer.targetToPortal");
}

void AreaContainer::updateMap(UserMap& userMap, bool realPhenom, bool wasWin)
{
    notBuiltYet("AreaContainer.updateMap");
}

int AreaContainer::getAreaId() const
{
    notBuiltYet("AreaContainer.getAreaId");
    return 0;
}

}
