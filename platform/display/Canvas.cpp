/*
 * Records each drawn figure as an outline with the fill of that moment, and answers bounds, hit
 * tests and rendering from this list. Changes to the list call markChanged; changing the fill
 * doesn't, as it affects later figures only. Curves exist just as corners, so what is hit matches
 * what is painted.
 */
#include "platform/display/Canvas.h"

#include "platform/display/Painter.h"

#include <numbers>

namespace quenbrook {

void Canvas::beginFill(int color, double alpha)
{
    fillColor = color;
    fillAlpha = alpha;
}

void Canvas::endFill()
{
    // Later figures are still recorded, with color 0 and full alpha.
    beginFill(0);
}

void Canvas::drawCircle(double x, double y, double radius)
{
    // Corners lie 7.5 degrees apart, on the circle itself. The edges between them cut inside by
    // about 0.2 percent of the radius, or 0.2 units at a radius of 100.
    constexpr int CORNERS = 48;
    std::vector<Point> outline;
    for (int i = 0; i < CORNERS; ++i) {
        double angle = i * 2 * std::numbers::pi / CORNERS;
        outline.push_back({x + radius * std::cos(angle), y + radius * std::sin(angle)});
    }
    shapes.push_back({std::move(outline), fillColor, fillAlpha});
    markChanged();
}

void Canvas::drawQuadrilateral(Point first, Point second, Point third, Point fourth)
{
    shapes.push_back({{first, second, third, fourth}, fillColor, fillAlpha});
    markChanged();
}

void Canvas::clear()
{
    shapes.clear();
    markChanged();
}

Rectangle Canvas::getBounds(const DisplayObject* space) const
{
    Matrix place = getTransformationMatrix(space);
    // Starts without a value so that the origin isn't drawn into the bounds of figures that lie
    // elsewhere.
    std::optional<Rectangle> bounds;
    for (const Shape& shape : shapes) {
        for (Point corner : shape.outline) {
            Point placed = place.apply(corner);
            Rectangle dot{placed.x, placed.y, 0, 0};
            bounds = bounds ? bounds->united(dot) : dot;
        }
    }
    return bounds.value_or(Rectangle());
}

DisplayObject* Canvas::hitTest(Point localPoint)
{
    if (!mayBeHit(localPoint))
        return nullptr;
    for (const Shape& shape : shapes) {
        // The number of edges to the right of the point is odd inside.
        bool isInside = false;
        for (size_t i = 0, last = shape.outline.size() - 1; i < shape.outline.size(); last = i++) {
            Point from = shape.outline[last], to = shape.outline[i];
            // A corner exactly at the point's height counts as not below it, so two edges meeting
            // there aren't miscounted. Level edges never cross, which also keeps the division
            // below from being by 0.
            bool crosses = (from.y > localPoint.y) != (to.y > localPoint.y);
            if (crosses &&
                localPoint.x < from.x + (to.x - from.x) * (localPoint.y - from.y) / (to.y - from.y))
                isInside = !isInside;
        }
        if (isInside)
            return this;
    }
    return nullptr;
}

void Canvas::render(Painter& painter)
{
    std::vector<Corner> corners;
    for (const Shape& shape : shapes) {
        auto corner = [&](size_t i) {
            Point place = shape.outline[std::min(i, shape.outline.size() - 1)];
            return Corner{static_cast<float>(place.x),        static_cast<float>(place.y),    0, 0,
                          static_cast<uint32_t>(shape.color), static_cast<float>(shape.alpha)};
        };
        // A fan of quads around the first corner.
        for (size_t i = 1; i + 1 < shape.outline.size(); i += 2)
            corners.insert(corners.end(), {corner(0), corner(i), corner(i + 2), corner(i + 1)});
    }
    painter.quads(nullptr, Smoothing::Bilinear, corners);
}

}
