#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Geometry.h"
#include <optional>

namespace quenbrook {

class AreaViewPort : public Disposable {
public:
    double getZoom() const;
    void zoomAndMove(double zoom, std::optional<Point> point, double time);
};

}
