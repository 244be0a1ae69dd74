#pragma once

#include <string>

namespace quenbrook {

// Whole numbers out of reals. Not-a-number gives 0, and what is too large the largest number, where a plain
// cast would be undefined.

// Halves go upward, also below 0: -2.5 gives -2.
int nearest(double number);
// Toward zero.
int cut(double number);
// Toward minus and plus infinity. Work percentages out in whole numbers first: 0.07 × 100 is above 7.
int floorOf(double number);
int ceilOf(double number);

// With the sign of the dividend. Dividing by 0 leaves 0.
double remainder(double dividend, double divisor);

// A price with this many decimals, halves up: 0.125 gives "0.13".
std::string fixed(double number, int decimals);

}
