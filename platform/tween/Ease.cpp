/*
 * Builds the easing curves from a few base shapes, which templates use as they are, mirrored, or
 * joined from two halves. Calls go through `Ease::operator()`, which answers the ends itself, so a
 * shape need not hit 0 and 1 exactly. Only the `back` curves use the strength.
 */
#include "platform/tween/Ease.h"

#include <cmath>
#include <numbers>

namespace quenbrook {

namespace {

using Curve = double (*)(double);
using std::numbers::pi;

double square(double p)
{
    return p * p;
}
double cube(double p)
{
    return p * p * p;
}
double sine(double p)
{
    return 1 - std::cos(p * pi / 2);
}
double expo(double p)
{
    // At 0 this would give 2^-10, about 0.001, and not 0.
    return std::pow(2, 10 * (p - 1));
}
double circle(double p)
{
    return 1 - std::sqrt(1 - p * p);
}
double elastic(double p)
{
    // The swing has a period of 0.3 and is moved by a quarter of it, 0.075: at 0 the sine is -1
    // and the result 0.
    return std::pow(2, -10 * p) * std::sin((p - 0.075) * 2 * pi / 0.3) + 1;
}

double bounce(double p)
{
    // The square of 2.75, so the first arc reaches 1 at 1 / 2.75. The later arcs dip to 0.75,
    // 0.9375 and 0.984375 and each returns to 1.
    const double steepness = 7.5625;
    if (p < 1 / 2.75)
        return steepness * p * p;
    if (p < 2 / 2.75)
        return steepness * square(p - 1.5 / 2.75) + 0.75;
    if (p < 2.5 / 2.75)
        return steepness * square(p - 2.25 / 2.75) + 0.9375;
    return steepness * square(p - 2.625 / 2.75) + 0.984375;
}

double back(double p, double overshoot)
{
    // Negative until p passes overshoot / (overshoot + 1): with 1.70158, 0.5 gives about -0.088.
    return p * p * ((overshoot + 1) * p - overshoot);
}

template <Curve curve>
double plain(double p, double)
{
    return curve(p);
}
template <Curve curve>
double mirrored(double p, double)
{
    // Turns the curve around, so that a slow start becomes a slow end: `square` at 0.25 gives 1 -
    // 0.75 * 0.75 = 0.4375.
    return 1 - curve(1 - p);
}
template <Curve curve>
double halves(double p, double)
{
    // The curve at half size, then its mirror image: `square` gives 0.125 at 0.25 and 0.875 at
    // 0.75.
    return p < 0.5 ? curve(2 * p) / 2 : 1 - curve(2 - 2 * p) / 2;
}

}

double Ease::operator()(double part) const
{
    if (part <= 0)
        return 0;
    if (part >= 1)
        return 1;
    return curve(part, strength);
}

const Ease linear = {[](double p, double) { return p; }};
const Ease quadIn = {plain<square>}, quadOut = {mirrored<square>}, quadInOut = {halves<square>};
const Ease cubicIn = {plain<cube>}, cubicOut = {mirrored<cube>}, cubicInOut = {halves<cube>};
const Ease strongOut = {[](double p, double) { return 1 - std::pow(1 - p, 5); }};
const Ease sineIn = {plain<sine>}, sineOut = {mirrored<sine>}, sineInOut = {halves<sine>};
const Ease expoInOut = {halves<expo>};
const Ease circOut = {mirrored<circle>}, circInOut = {halves<circle>};
const Ease elasticOut = {plain<elastic>};
const Ease bounceOut = {plain<bounce>};

Ease backIn(double overshoot)
{
    return {back, overshoot};
}

Ease backOut(double overshoot)
{
    return {[](double p, double s) { return 1 - back(1 - p, s); }, overshoot};
}

}
