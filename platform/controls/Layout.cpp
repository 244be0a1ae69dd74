#include "platform/controls/Layout.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

// The share of free room that lies before an object.
double shareOf(HorizontalAlign align)
{
    return align == HorizontalAlign::Left ? 0 : align == HorizontalAlign::Center ? 0.5 : 1;
}

double shareOf(VerticalAlign align)
{
    return align == VerticalAlign::Top ? 0 : align == VerticalAlign::Center ? 0.5 : 1;
}

int howManyFit(double room, double size, double gap)
{
    const double tolerance = 0.01;
    return size + gap > 0 ? std::max(1, int(std::floor((room + gap + tolerance) / (size + gap)))) : 1;
}

}

Layout::Places Layout::place(const std::vector<Point>& sizes, Point view) const
{
    bool isLine = kind == Kind::Row || kind == Kind::Column;
    Places places = isLine ? placeInLine(sizes, view) : placeInTiles(sizes, view);
    Point shift{std::max(0.0, view.x - places.content.x) * shareOf(horizontalAlign),
                std::max(0.0, view.y - places.content.y) * shareOf(verticalAlign)};
    for (Point& corner : places.corners)
        corner = corner + shift;
    return places;
}

Layout::Places Layout::placeInLine(const std::vector<Point>& sizes, Point view) const
{
    bool isRow = kind == Kind::Row;
    Point largest;
    for (Point size : sizes)
        largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
    Places places;
    Point next{paddingLeft, paddingTop};
    for (Point size : sizes) {
        Point across{isRow ? 0 : (largest.x - size.x) * shareOf(horizontalAlign),
                     isRow ? (largest.y - size.y) * shareOf(verticalAlign) : 0};
        places.corners.push_back(next + across);
        if (isRow)
            next.x += size.x + horizontalGap;
        else
            next.y += size.y + verticalGap;
    }
    if (!sizes.empty())
        next = isRow ? Point{next.x - horizontalGap, next.y} : Point{next.x, next.y - verticalGap};
    places.content = {next.x + (isRow ? 0 : largest.x) + paddingRight,
                      next.y + (isRow ? largest.y : 0) + paddingBottom};
    return places;
}

Layout::Places Layout::placeInTiles(const std::vector<Point>& sizes, Point view) const
{
    Point tile;
    for (Point size : sizes)
        tile = {std::max(tile.x, size.x), std::max(tile.y, size.y)};
    int count = int(sizes.size());
    bool isRows = kind == Kind::TiledRows;
    int inLine = isRows ? howManyFit(view.x - paddingLeft - paddingRight, tile.x, horizontalGap)
                        : howManyFit(view.y - paddingTop - paddingBottom, tile.y, verticalGap);
    if (isRows && columns > 0)
        inLine = columns;

    Places places;
    for (int i = 0; i < count; ++i) {
        int column = isRows ? i % inLine : i / inLine, line = isRows ? i / inLine : i % inLine;
        Point size = sizes[size_t(i)];
        places.corners.push_back(
            {paddingLeft + column * (tile.x + horizontalGap) + (tile.x - size.x) * shareOf(horizontalAlign),
             paddingTop + line * (tile.y + verticalGap) + (tile.y - size.y) * shareOf(verticalAlign)});
    }
    int lines = (count + inLine - 1) / inLine, longest = std::min(count, inLine);
    int across = isRows ? longest : lines, down = isRows ? lines : longest;
    places.content = {paddingLeft + paddingRight + across * tile.x + std::max(0, across - 1) * horizontalGap,
                      paddingTop + paddingBottom + down * tile.y + std::max(0, down - 1) * verticalGap};
    return places;
}

}
