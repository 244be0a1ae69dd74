/*
 * Plain value types for positions, boxes and affine transforms in doubles. A `Rectangle` is a
 * corner and a size, and its far edges are computed, not stored. A `Matrix` starts as the identity
 * and maps points or whole boxes; `then` chains two of them and `inverted` leads back.
 */
#pragma once

#include <algorithm>
#include <cmath>

namespace quenbrook {

struct Point {
    double x = 0;
    double y = 0;

    bool operator==(const Point&) const = default;
    Point operator+(Point other) const { return {x + other.x, y + other.y}; }
    Point operator-(Point other) const { return {x - other.x, y - other.y}; }
    Point operator*(double factor) const { return {x * factor, y * factor}; }
    double length() const { return std::hypot(x, y); }
};

inline double distance(Point from, Point to)
{
    return (to - from).length();
}

struct Rectangle {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;

    bool operator==(const Rectangle&) const = default;
    double right() const { return x + width; }
    double bottom() const { return y + height; }
    Point center() const { return {x + width / 2, y + height / 2}; }
    bool isEmpty() const { return width <= 0 || height <= 0; }
    // The near edges belong to the box, the far ones don't: from 0 with width 10 it holds 0 but
    // not 10, so boxes side by side share no point.
    bool contains(Point point) const
    {
        return point.x >= x && point.y >= y && point.x < right() && point.y < bottom();
    }
    bool intersects(const Rectangle& other) const
    {
        return x < other.right() && other.x < right() && y < other.bottom() && other.y < bottom();
    }
    // An empty rectangle still counts with its position: zero size at (0, 0) united with {10, 10,
    // 5, 5} gives {0, 0, 15, 15}.
    Rectangle united(const Rectangle& other) const
    {
        double left = std::min(x, other.x), top = std::min(y, other.y);
        return {left, top, std::max(right(), other.right()) - left, std::max(bottom(), other.bottom()) - top};
    }
    // Of zero size where the two don't meet.
    Rectangle intersection(const Rectangle& other) const
    {
        double left = std::max(x, other.x), top = std::max(y, other.y);
        // Each side is clamped by itself: {0, 0, 10, 10} and {20, 0, 5, 5} give {20, 0, 0, 5},
        // which is empty although its height isn't 0.
        return {left, top, std::max(0.0, std::min(right(), other.right()) - left),
                std::max(0.0, std::min(bottom(), other.bottom()) - top)};
    }
};

// x' = a·x + c·y + tx, y' = b·x + d·y + ty
struct Matrix {
    double a = 1;
    double b = 0;
    double c = 0;
    double d = 1;
    double tx = 0;
    double ty = 0;

    bool operator==(const Matrix&) const = default;
    Point apply(Point point) const
    {
        return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty};
    }
    // First this, then the outer one.
    Matrix then(const Matrix& outer) const
    {
        // Doubling, then moving by 10, takes x = 3 to 16; the other order gives 26.
        return {outer.a * a + outer.c * b,
                outer.b * a + outer.d * b,
                outer.a * c + outer.c * d,
                outer.b * c + outer.d * d,
                outer.a * tx + outer.c * ty + outer.tx,
                outer.b * tx + outer.d * ty + outer.ty};
    }
    double determinant() const { return a * d - b * c; }
    bool isInvertible() const { return std::abs(determinant()) > 1e-12; }
    // A matrix that squeezes everything into a line has no inverse: then all points go to (0, 0).
    Matrix inverted() const
    {
        if (!isInvertible())
            return {0, 0, 0, 0, 0, 0};
        // For doubling with tx = 10 the factor is 1/4, which gives a = 0.5 and tx = -5, so 16 goes
        // back to 3.
        double factor = 1 / determinant();
        return {d * factor,
                -b * factor,
                -c * factor,
                a * factor,
                (c * ty - d * tx) * factor,
                (b * tx - a * ty) * factor};
    }
    // The upright box around the transformed rectangle.
    Rectangle apply(const Rectangle& box) const
    {
        Point corners[] = {apply(Point{box.x, box.y}), apply(Point{box.right(), box.y}),
                           apply(Point{box.x, box.bottom()}), apply(Point{box.right(), box.bottom()})};
        // A turn can make any corner the outermost, so all four count: with x' = -y, y' = x the
        // box {0, 0, 4, 2} becomes {-2, 0, 2, 4}.
        double left = corners[0].x, top = corners[0].y, right = left, bottom = top;
        for (Point corner : corners) {
            left = std::min(left, corner.x);
            top = std::min(top, corner.y);
            right = std::max(right, corner.x);
            bottom = std::max(bottom, corner.y);
        }
        return {left, top, right - left, bottom - top};
    }
};

}
