#include "platform/display/Quad.h"

#include "platform/display/Painter.h"

namespace quenbrook {

Quad::Quad(double width, double height, int color) : tint(color)
{
    setNaturalSize(width, height);
}

void Quad::setNaturalSize(double width, double height)
{
    size = {std::isfinite(width) ? width : 0, std::isfinite(height) ? height : 0};
    markChanged();
}

void Quad::setColor(int rgb)
{
    if (rgb == tint)
        return;
    tint = rgb;
    markChanged();
}

Rectangle Quad::getBounds(const DisplayObject* space) const
{
    Rectangle box{0, 0, size.x, size.y};
    return space == this ? box : getTransformationMatrix(space).apply(box);
}

DisplayObject* Quad::hitTest(Point localPoint)
{
    return Rectangle{0, 0, size.x, size.y}.contains(localPoint) && mayBeHit(localPoint) ? this : nullptr;
}

void Quad::render(Painter& painter)
{
    painter.rectangle(nullptr, Smoothing::Bilinear, size.x, size.y, tint);
}

}
