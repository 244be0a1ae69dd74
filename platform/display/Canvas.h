/*
 * Declares a display object that keeps its figures as corner outlines in its own coordinates, so
 * bounds, hit tests and painting share one list.
 */
#pragma once

#include "platform/display/DisplayObject.h"

#include <vector>

namespace quenbrook {

// Filled circles and quadrilaterals.
class Canvas : public DisplayObject {
public:
    void beginFill(int color, double alpha = 1);
    void endFill();
    void drawCircle(double x, double y, double radius);
    void drawQuadrilateral(Point first, Point second, Point third, Point fourth);
    void clear();

    Rectangle getBounds(const DisplayObject* space) const override;
    DisplayObject* hitTest(Point localPoint) override;
    void render(Painter& painter) override;

private:
    struct Shape {
        std::vector<Point> outline;
        int color;
        double alpha;
    };
    // In drawing order, which is also the order they are handed to the painter.
    std::vector<Shape> shapes;
    int fillColor = 0;
    double fillAlpha = 1;
};

}
