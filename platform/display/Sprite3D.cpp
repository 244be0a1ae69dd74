/*
 * Shows a turn about the vertical axis as a flat squeeze by its cosine, applied to drawing and,
 * inverted, to touches.
 */
#include "platform/display/Sprite3D.h"

#include "platform/display/Painter.h"

#include <cmath>

namespace quenbrook {

void Sprite3D::setRotationY(double value)
{
    if (!std::isfinite(value) || value == turnAboutY)
        return;
    turnAboutY = value;
    markChanged();
}

// From the content to the object's own space: squeezed towards the axis through the pivot.
Matrix Sprite3D::turned() const
{
    constexpr double EDGE_ON = 1e-6;
    double width = std::cos(turnAboutY);
    // The cosine of a right angle comes out as about 6e-17; as exact zero it makes the matrix
    // singular, which both callers test for.
    if (std::abs(width) < EDGE_ON)
        width = 0;
    return {width, 0, 0, 1, pivotX() * (1 - width), 0};
}

DisplayObject* Sprite3D::hitTest(Point localPoint)
{
    Matrix place = turned();
    return place.isInvertible() ? Sprite::hitTest(place.inverted().apply(localPoint)) : nullptr;
}

void Sprite3D::render(Painter& painter)
{
    Matrix place = turned();
    if (!place.isInvertible())
        return;
    painter.transform(place);
    Sprite::render(painter);
}

}
