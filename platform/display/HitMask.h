#pragma once

#include "platform/display/Texture.h"

#include <vector>

namespace quenbrook {

// One bit a pixel: where a sheet is solid enough to be touched.
class HitMask : public Counted {
public:
    struct Bits {
        int width = 0;
        int height = 0;
        std::vector<bool> solid;
    };
    // Solid are pixels with more than a tenth of full alpha. Safe in a worker.
    static Bits bitsOf(const Pixels& pixels);

    // `size` is the sheet's in design units.
    HitMask(Bits bits, Point size) : bits(std::move(bits)), size(size) {}

    // In design units of the whole sheet.
    bool isSolid(double x, double y) const;

private:
    Bits bits;
    Point size;
};

// Mask of a texture's sheet and the place of its untrimmed picture there.
struct HitRegion {
    Ref<HitMask> mask;
    Rectangle region;
    // What was not trimmed away: beyond it begin other pictures.
    Rectangle filled;

    // At a point of the picture.
    bool isSolid(Point local) const
    {
        Point inSheet{region.x + local.x, region.y + local.y};
        return filled.contains(inSheet) && mask->isSolid(inSheet.x, inSheet.y);
    }
};

}
