/*
 * Clips quads against an area held as convex, clockwise pieces that don't overlap. The constructor
 * cuts away from each new quad what earlier pieces cover, then joins the pieces if together they
 * form one convex figure. intersect narrows the area, contains tells when a quad needs no cutting,
 * and cut yields the visible parts. All of it rests on `side`, whose sign is right only for
 * clockwise figures with y pointing down.
 */
#include "platform/display/ClipRegion.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

// Square pixels; smaller figures show nothing.
constexpr float SMALLEST_AREA = 1e-3f;

// Above 0 on the inner side of a clockwise figure's edge.
float side(const Corner& from, const Corner& to, const Corner& point)
{
    // For an edge from 0, 0 to 10, 0 the point 5, 5 gives 50: it lies below the top edge, so
    // inside.
    return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
}

// Sums triangles around the first corner. Counterclockwise figures come out below 0, and fewer
// than three corners give 0.
float area(const Polygon& figure)
{
    float twice = 0;
    for (size_t i = 2; i < figure.size(); ++i)
        twice += side(figure[0], figure[i - 1], figure[i]);
    return twice / 2;
}

// Blends the three low bytes separately, so that no channel carries into the next. Equal colors
// return at once, unrounded.
uint32_t mixed(uint32_t from, uint32_t to, float share)
{
    if (from == to)
        return from;
    uint32_t result = 0;
    for (int shift = 0; shift < 24; shift += 8) {
        auto first = static_cast<float>(from >> shift & 0xFF), last = static_cast<float>(to >> shift & 0xFF);
        result |= static_cast<uint32_t>(std::lround(first + (last - first) * share)) << shift;
    }
    return result;
}

Corner between(const Corner& from, const Corner& to, float share)
{
    auto mix = [share](float first, float last) { return first + (last - first) * share; };
    return {mix(from.x, to.x),
            mix(from.y, to.y),
            mix(from.u, to.u),
            mix(from.v, to.v),
            mixed(from.color, to.color, share),
            mix(from.alpha, to.alpha)};
}

// The part of a figure on one side of the line through an edge.
Polygon halfOf(const Polygon& figure, const Corner& from, const Corner& to, bool innerHalf)
{
    Polygon half;
    for (size_t i = 0; i < figure.size(); ++i) {
        const Corner& corner = figure[i];
        const Corner& next = figure[(i + 1) % figure.size()];
        float here = side(from, to, corner), there = side(from, to, next);
        if (!innerHalf)
            here = -here, there = -there;
        // Corners on the line belong to both halves. The strict signs below add no crossing for
        // them, which would double the corner.
        if (here >= 0)
            half.push_back(corner);
        if ((here > 0 && there < 0) || (here < 0 && there > 0))
            half.push_back(between(corner, next, here / (here - there)));
    }
    return half;
}

// The window must be convex and clockwise. It only supplies the lines; texture coordinates, color
// and alpha come from the figure.
Polygon commonPart(Polygon figure, const Polygon& window)
{
    for (size_t i = 0; i < window.size() && !figure.empty(); ++i)
        figure = halfOf(figure, window[i], window[(i + 1) % window.size()], true);
    return figure;
}

void addWithout(Polygon figure, const Polygon& hole, std::vector<Polygon>& result)
{
    // Each edge splits off what lies beyond it and passes the rest on, so the parts don't overlap;
    // what is left after the last edge lies in the hole and is dropped. A 10 by 10 square with a 4
    // by 4 hole in its middle leaves parts of 30, 21, 21 and 12, together 84.
    for (size_t i = 0; i < hole.size() && !figure.empty(); ++i) {
        const Corner& from = hole[i];
        const Corner& to = hole[(i + 1) % hole.size()];
        Polygon outside = halfOf(figure, from, to, false);
        if (area(outside) > SMALLEST_AREA)
            result.push_back(std::move(outside));
        figure = halfOf(figure, from, to, true);
    }
}

Polygon hullOf(const std::vector<Polygon>& figures)
{
    Polygon corners;
    for (const Polygon& figure : figures)
        corners.insert(corners.end(), figure.begin(), figure.end());
    std::sort(corners.begin(), corners.end(),
              [](const Corner& a, const Corner& b) { return a.x != b.x ? a.x < b.x : a.y < b.y; });
    Polygon hull;
    // The upper edge from left to right, then the lower one back.
    for (int pass = 0; pass < 2; ++pass) {
        size_t start = hull.size();
        for (const Corner& corner : corners) {
            // Drops the last corner if it lies on or inside the line to the new one, which also
            // removes duplicates. `start` protects what the first pass has found.
            while (hull.size() >= start + 2 && side(hull[hull.size() - 2], hull.back(), corner) <= 0)
                hull.pop_back();
            hull.push_back(corner);
        }
        // The last corner of a pass is the first of the next. Needs at least one corner, which the
        // caller's check for two pieces ensures.
        hull.pop_back();
        std::reverse(corners.begin(), corners.end());
    }
    return hull;
}

Polygon clockwise(std::span<const Corner, 4> quad)
{
    // Quads list their corners by rows, so the last two are swapped to walk around the rim.
    // Mirrored quads come out counterclockwise and are turned.
    Polygon figure{quad[0], quad[1], quad[3], quad[2]};
    if (area(figure) < 0)
        std::reverse(figure.begin(), figure.end());
    return figure;
}

}

ClipRegion::ClipRegion(std::span<const Corner> quads)
{
    float covered = 0;
    for (size_t i = 0; i + 4 <= quads.size(); i += 4) {
        std::vector<Polygon> added{clockwise(quads.subspan(i).first<4>())};
        if (area(added[0]) <= SMALLEST_AREA)
            continue;
        // A present piece can break a figure into several, and each of them must still be cut by
        // the pieces that follow.
        for (const Polygon& present : pieces) {
            std::vector<Polygon> rest;
            for (Polygon& figure : added)
                addWithout(std::move(figure), present, rest);
            added = std::move(rest);
        }
        for (Polygon& figure : added) {
            covered += area(figure);
            pieces.push_back(std::move(figure));
        }
    }
    if (pieces.size() < 2)
        return;
    // Slices of one convex figure, such as a circle's, are that figure: no seams, and less to cut.
    Polygon hull = hullOf(pieces);
    // Three 10 by 10 squares in an L cover 300, but their hull covers 350, so they stay apart. Two
    // that overlap by half side by side cover 150, as does their hull, and become one.
    if (area(hull) - covered < covered * 1e-3f)
        pieces = {std::move(hull)};
}

// Pairs of pieces that don't overlap give parts that don't either. Without anything in common the
// region ends up empty, and cut then yields nothing.
void ClipRegion::intersect(const ClipRegion& other)
{
    std::vector<Polygon> common;
    for (const Polygon& mine : pieces) {
        for (const Polygon& theirs : other.pieces) {
            Polygon part = commonPart(mine, theirs);
            if (area(part) > SMALLEST_AREA)
                common.push_back(std::move(part));
        }
    }
    pieces = std::move(common);
}

bool ClipRegion::contains(std::span<const Corner, 4> quad) const
{
    // With several pieces the answer is false even for a quad they cover together; the caller then
    // has to cut it. For one convex piece it is enough that all four corners are inside or on the
    // edge.
    if (pieces.size() != 1)
        return false;
    const Polygon& window = pieces[0];
    for (size_t i = 0; i < window.size(); ++i) {
        const Corner& from = window[i];
        const Corner& to = window[(i + 1) % window.size()];
        for (const Corner& corner : quad)
            if (side(from, to, corner) < 0)
                return false;
    }
    return true;
}

// Appends to the result without clearing it, with at most one part for each piece. As pieces don't
// overlap, a translucent quad isn't painted twice anywhere.
void ClipRegion::cut(std::span<const Corner, 4> quad, std::vector<Polygon>& result) const
{
    Polygon figure = clockwise(quad);
    for (const Polygon& window : pieces) {
        Polygon part = commonPart(figure, window);
        if (part.size() >= 3)
            result.push_back(std::move(part));
    }
}

}
