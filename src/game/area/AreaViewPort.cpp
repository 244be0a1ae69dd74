#include "game/area/AreaViewPort.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

double AreaViewPort::getZoom() const
{
    notBuiltYet("AreaViewPort.getZoom");
    return 1;
}

void AreaViewPort::zoomAndMove(double zoom, std::optional<Point> point, double time)
{
    notBuiltYet("AreaViewPort.zoomAndMove");
}

}
