#pragma once

namespace quenbrook {

// A colour of a level with its weight.
class LevelObjectColor {
public:
    LevelObjectColor(int color, double probability);

    int getColor() const { return color; }
    double getProbability() const { return probability; }

    // Tells testers by a window, everybody else's run by a log line.
    static void NaNError();
    // What is no number is reported and weighs nothing.
    static double checkedProbability(double value);

private:
    int color;
    double probability;
};

}
