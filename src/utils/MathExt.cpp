#include "utils/MathExt.h"

#include "platform/base/Random.h"

#include <cmath>
#include <numbers>
#include <stdexcept>

namespace quenbrook {

double MathExt::getRadians(double degrees)
{
    return degrees * std::numbers::pi / 180;
}

double MathExt::getDegrees(double radians)
{
    return radians / std::numbers::pi * 180;
}

bool MathExt::isBetween(double value, double min, double max)
{
    return min <= value && value <= max;
}

double MathExt::getLengthQuad(double x1, double y1, double x2, double y2)
{
    return (x2 - x1) * (x2 - x1) + (y2 - y1) * (y2 - y1);
}

double MathExt::getLength(double x1, double y1, double x2, double y2)
{
    return std::sqrt(getLengthQuad(x1, y1, x2, y2));
}

int MathExt::getRandom(int min, int max)
{
    return Random::current().whole(min, max);
}

bool MathExt::isCountInInterval(int count, double interval, const std::vector<double>& values)
{
    for (size_t start = 0; start + count <= values.size(); ++start)
        if (count < 2 || values[start + count - 1] - values[start] <= interval)
            return true;
    return false;
}

std::function<double(double)> MathExt::line(double x1, double y1, double x2, double y2)
{
    double slope = (y2 - y1) / (x2 - x1);
    return [=](double x) { return (x - x1) * slope + y1; };
}

std::function<double(double)> MathExt::clampLine(double x1, double y1, double x2, double y2)
{
    return [=, through = line(x1, y1, x2, y2)](double x) { return clamp(through(x), y1, y2); };
}

double MathExt::clamp(double value, double minimum, double maximum)
{
    if (minimum > maximum)
        throw std::invalid_argument("minimum should be smaller than maximum.");
    if (value < minimum)
        return minimum;
    return value > maximum ? maximum : value;
}

}
