#pragma once

#include "platform/base/Geometry.h"

namespace quenbrook {

// A quadratic curve; `at` takes 0 to 1.
struct Curve {
    Point start;
    Point control;
    Point end;

    Point at(double part) const
    {
        double rest = 1 - part;
        return start * (rest * rest) + control * (2 * rest * part) + end * (part * part);
    }
};

// The curve that is in the middle point at half way.
inline Curve curveThrough(Point start, Point middle, Point end)
{
    return {start, middle * 2 - (start + end) * 0.5, end};
}

}
