#pragma once

#include "platform/display/DisplayObject.h"

#include <vector>

namespace quenbrook {

// How the children of a scrolling view stand. Content that is larger than the view starts at its beginning.
struct Layout {
    enum class Kind { Row, Column, TiledRows, TiledColumns };

    // Side by side; one below the other.
    static Layout row(double gap = 0) { return {.kind = Kind::Row, .horizontalGap = gap}; }
    static Layout column(double gap = 0) { return {.kind = Kind::Column, .verticalGap = gap}; }
    // To the right, then down; as many columns as fit unless told otherwise.
    static Layout tiledRows(int columns = 0) { return {.kind = Kind::TiledRows, .columns = columns}; }
    // Down as far as they fit, then to the right.
    static Layout tiledColumns() { return {.kind = Kind::TiledColumns}; }

    Kind kind = Kind::Row;
    int columns = 0;
    // Gaps and paddings may be negative.
    double horizontalGap = 0;
    double verticalGap = 0;
    double paddingTop = 0;
    double paddingRight = 0;
    double paddingBottom = 0;
    double paddingLeft = 0;
    // Of the whole where it is smaller than the view, and of each one across a row or column or in its tile.
    HorizontalAlign horizontalAlign = HorizontalAlign::Left;
    VerticalAlign verticalAlign = VerticalAlign::Top;
    // Lists make only the rows in view and take the first one's size for all.
    bool isVirtual = true;

    struct Places {
        // Top left corners.
        std::vector<Point> corners;
        Point content;
    };
    Places place(const std::vector<Point>& sizes, Point view) const;

private:
    Places placeInLine(const std::vector<Point>& sizes, Point view) const;
    Places placeInTiles(const std::vector<Point>& sizes, Point view) const;
};

}
