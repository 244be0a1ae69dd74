#pragma once

namespace quenbrook {

// How a tween's progress from 0 to 1 runs over its time.
struct Ease {
    double (*curve)(double part, double strength);
    double strength = 0;

    // Exactly 0 and 1 at the ends.
    double operator()(double part) const;
};

extern const Ease linear;
extern const Ease quadIn, quadOut, quadInOut;
extern const Ease cubicIn, cubicOut, cubicInOut;
extern const Ease strongOut;
extern const Ease sineIn, sineOut, sineInOut;
extern const Ease expoInOut;
extern const Ease circOut, circInOut;
extern const Ease elasticOut;
extern const Ease bounceOut;

// How far they swing beyond the ends: a tenth of the way at 1.70158.
Ease backIn(double overshoot = 1.70158);
Ease backOut(double overshoot = 1.70158);

}
