#include "utils/Bezye.h"

namespace quenbrook {

Point Bezye::get(double t) const
{
    double rest = 1 - t;
    return p0 * (rest * rest) + p1 * (2 * t * rest) + p2 * (t * t);
}

double Bezye::getLength() const
{
    constexpr int pieces = 100;
    double length = 0;
    for (int i = 1; i <= pieces; ++i)
        length += distance(get((i - 1) / double(pieces)), get(i / double(pieces)));
    return length;
}

}
