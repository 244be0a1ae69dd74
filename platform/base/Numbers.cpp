/*
 * Turns reals into whole numbers and price texts; the four rounding functions all pass through one
 * helper that makes the cast to `int` defined for any input.
 */
#include "platform/base/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace quenbrook {

namespace {

int wholeOf(double number)
{
    // `std::clamp` would let not-a-number through to the cast.
    if (std::isnan(number))
        return 0;
    constexpr double LEAST = std::numeric_limits<int>::min(), LARGEST = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(number, LEAST, LARGEST));
}

}

int nearest(double number)
{
    return wholeOf(std::floor(number + 0.5));
}

int cut(double number)
{
    return wholeOf(number);
}

int floorOf(double number)
{
    return wholeOf(std::floor(number));
}

int ceilOf(double number)
{
    return wholeOf(std::ceil(number));
}

double remainder(double dividend, double divisor)
{
    return divisor == 0 ? 0 : std::fmod(dividend, divisor);
}

std::string fixed(double number, int decimals)
{
    // With 2 decimals 0.125 becomes 12.5, then 13, then 0.13.
    double scale = std::pow(10, decimals);
    // Adding 0 turns -0 into 0.
    double rounded = std::floor(number * scale + 0.5) / scale + 0.0;
    char digits[400];
    return {digits, std::to_chars(digits, std::end(digits), rounded, std::chars_format::fixed, decimals).ptr};
}

}
