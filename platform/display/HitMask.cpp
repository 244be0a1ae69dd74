/*
 * Reduces a picture's alpha to one bit a pixel and looks points up there, scaled from design units
 * to the mask's pixels.
 */
#include "platform/display/HitMask.h"

namespace quenbrook {

HitMask::Bits HitMask::bitsOf(const Pixels& pixels)
{
    constexpr uint8_t LEAST_ALPHA = 26;
    Bits bits{pixels.width, pixels.height, std::vector<bool>(pixels.rgba.size() / 4)};
    for (size_t i = 0; i < bits.solid.size(); ++i)
        bits.solid[i] = pixels.rgba[i * 4 + 3] >= LEAST_ALPHA;
    return bits;
}

bool HitMask::isSolid(double x, double y) const
{
    // Put as a negation so that NaN fails too and doesn't reach the casts.
    if (!(x >= 0 && y >= 0 && x < size.x && y < size.y))
        return false;
    auto column = static_cast<size_t>(x * bits.width / size.x);
    auto row = static_cast<size_t>(y * bits.height / size.y);
    return bits.solid[row * static_cast<size_t>(bits.width) + column];
}

}
