#pragma once

#include "utils/Line.h"

namespace quenbrook {

// The quadratic curve from `p0` to `p2` with the control point `p1`.
class Bezye : public Line {
public:
    Bezye(Point p0, Point p1, Point p2) : p0(p0), p1(p1), p2(p2) {}
    // Leads through a point at its middle.
    static Bezye through(Point from, Point middle, Point to)
    {
        return {from, middle * 2 - (from + to) * 0.5, to};
    }

    Point get(double t) const override;
    double getLength() const override;

    Point getP0() const { return p0; }
    Point getP1() const { return p1; }
    Point getP2() const { return p2; }

private:
    Point p0;
    Point p1;
    Point p2;
};

}
