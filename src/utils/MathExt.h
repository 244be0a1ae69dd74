#pragma once

#include <functional>
#include <vector>

namespace quenbrook {

struct MathExt {
    static double getRadians(double degrees);
    static double getDegrees(double radians);

    // Both ends included.
    static bool isBetween(double value, double min, double max);
    static double getLengthQuad(double x1, double y1, double x2, double y2);
    static double getLength(double x1, double y1, double x2, double y2);

    // A whole number, both ends included.
    static int getRandom(int min, int max);

    // Whether some `count` values in a row span no more than `interval`.
    static bool isCountInInterval(int count, double interval, const std::vector<double>& values);

    // The straight line through two points as a function of x, unbounded or kept between y1 and y2.
    static std::function<double(double)> line(double x1, double y1, double x2, double y2);
    static std::function<double(double)> clampLine(double x1, double y1, double x2, double y2);
    static double clamp(double value, double minimum, double maximum);
};

}
