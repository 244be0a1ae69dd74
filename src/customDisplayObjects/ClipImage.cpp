#include "customDisplayObjects/ClipImage.h"

#include "platform/display/AssetManager.h"
#include "resources/Resources.h"

namespace quenbrook {

DisplayObject* ClipImage::hitTest(Point localPoint)
{
    if (alpha() == 0 || !Image::hitTest(localPoint))
        return nullptr;
    bool isWhole = !pixelMaskAvailable || scale9Grid() || tileGrid();
    return isWhole || isSolid(localPoint) ? this : nullptr;
}

bool ClipImage::isSolid(Point localPoint)
{
    // Once for its whole life, whatever texture it gets later.
    if (!std::exchange(pixelHitMaskChecked, true))
        pixelHitMask = Resources::getAssetManager().getHitMask(*texture());
    return !pixelHitMask || pixelHitMask->isSolid(localPoint);
}

}
