#pragma once

#include "platform/display/HitMask.h"
#include "platform/display/Image.h"

namespace quenbrook {

// A picture that is hit only where it is solid, so that round buttons don't catch touches in their corners.
class ClipImage : public Image {
public:
    using Image::Image;

    void setPixelMaskAvailable(bool value) { pixelMaskAvailable = value; }
    bool isPixelMaskAvailable() const { return pixelMaskAvailable; }

    DisplayObject* hitTest(Point localPoint) override;

private:
    bool isSolid(Point localPoint);

    bool pixelMaskAvailable = true;
    bool pixelHitMaskChecked = false;
    std::optional<HitRegion> pixelHitMask;
};

}
