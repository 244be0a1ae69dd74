/*
 * Pure arithmetic for one direction of scrolling, without events or time of its own. Everything
 * rests on maximum(), the content's excess over the view, and pages are steps cut off at that
 * maximum.
 */
#include "platform/controls/ScrollAxis.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

// Sums of sizes are never quite exact.
constexpr double TOLERANCE = 0.01;
// Units a second with which a finger turns a page however short its way was.
constexpr double FLICK = 200;

}

double ScrollAxis::maximum() const
{
    return policy == ScrollPolicy::Off ? 0 : std::max(0.0, content - view);
}

bool ScrollAxis::canScroll() const
{
    return policy == ScrollPolicy::On || maximum() > TOLERANCE;
}

double ScrollAxis::clamped(double wanted) const
{
    return std::clamp(wanted, 0.0, maximum());
}

double ScrollAxis::pulled(double wanted, bool isElastic) const
{
    if (!canScroll())
        return position;
    double end = clamped(wanted);
    // With a maximum of 300, a wanted 340 becomes 320 if elastic and 300 if not.
    return isElastic ? end + (wanted - end) / 2 : end;
}

int ScrollAxis::pageCount() const
{
    if (maximum() <= TOLERANCE || step() <= 0)
        return 1;
    // A maximum of 500 with steps of 200 gives 4 pages, at 0, 200, 400 and 500. The tolerance
    // keeps 400.005 from adding a page to the 3 of 400.
    return int(std::ceil((maximum() - TOLERANCE) / step())) + 1;
}

double ScrollAxis::placeOf(int page) const
{
    return std::min(std::clamp(page, 0, pageCount() - 1) * step(), maximum());
}

int ScrollAxis::pageAt(double place) const
{
    int nearest = 0;
    for (int page = 1; page < pageCount(); ++page)
        if (std::abs(placeOf(page) - place) < std::abs(placeOf(nearest) - place))
            nearest = page;
    return nearest;
}

double ScrollAxis::restAfter(double start, double speed, double seconds, bool snapToPages) const
{
    // It slows down evenly.
    double end = position + speed * seconds / 2;
    if (!snapToPages)
        return clamped(end);
    // A flick within one page still turns it; placeOf() holds the result within the first and last
    // page.
    int first = pageAt(start), last = pageAt(end);
    if (first == last && std::abs(speed) > FLICK)
        last += speed > 0 ? 1 : -1;
    return placeOf(last);
}

}
