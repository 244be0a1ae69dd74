#include "platform/display/Painter.h"

namespace quenbrook {

void Painter::transform(const Matrix& inner)
{
    state.matrix = inner.then(state.matrix);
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
