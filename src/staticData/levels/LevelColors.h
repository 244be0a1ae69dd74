#pragma once

#include "platform/base/Ref.h"
#include "staticData/levels/LevelObjectColor.h"

#include <vector>

namespace quenbrook {

// The chip colours of a level with their weights. A colour listed twice counts by its first entry.
class LevelColors : public Counted {
public:
    // None when the colour is not listed.
    const LevelObjectColor* getColor(int color) const;
    // Colour 0 always is; a listed one is whatever its weight.
    bool isColorAvailable(int color) const;
    double getColorProbability(int color) const;

    // Drawn by weight; with every colour excluded the first one, without colours 0.
    int getRandom(const std::vector<int>& exclude = {}) const;

    void add(LevelObjectColor entry) { all.push_back(entry); }
    const std::vector<LevelObjectColor>& getAll() const { return all; }

private:
    std::vector<LevelObjectColor> all;
};

}
