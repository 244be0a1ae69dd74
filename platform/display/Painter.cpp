#include "platform/display/Painter.h"

namespace quenbrook {

void Painter::transform(const Matrix& inner)
{
    state.matrix = inner.then(state.matrix);
}

void Painter::rectangle(const Texture* texture, Smoothing smoothing, double width, double height, int color)
{
    auto right = static_cast<float>(width), bottom = static_cast<float>(height);
    auto tint = static_cast<uint32_t>(color);
    const Corner corners[] = {
        {0, 0, 0, 0, tint}, {right, 0, 1, 0, tint}, {0, bottom, 0, 1, tint}, {right, bottom, 1, 1, tint}};
    quads(texture, smoothing, corners);
}

void Painter::snapToPixels()
{
    Matrix& place = state.matrix;
    if (place.b != 0 || place.c != 0)
        return;
    place.tx = std::round(place.tx);
    place.ty = std::round(place.ty);
}

}
