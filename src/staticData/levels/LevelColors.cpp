/*
 * Looks up colours and draws them by weight from one list. Lookups stop at a colour's first entry,
 * while getRandom weighs every entry, so a colour listed twice is drawn with both weights.
 */
#include "staticData/levels/LevelColors.h"

#include "platform/base/Random.h"

#include <algorithm>

namespace quenbrook {

const LevelObjectColor* LevelColors::getColor(int color) const
{
    auto found = std::find_if(all.begin(), all.end(),
                              [&](const LevelObjectColor& entry) { return entry.getColor() == color; });
    return found == all.end() ? nullptr : &*found;
}

bool LevelColors::isColorAvailable(int color) const
{
    return color == 0 || getColor(color);
}

double LevelColors::getColorProbability(int color) const
{
    const LevelObjectColor* entry = getColor(color);
    return entry ? entry->getProbability() : 0;
}

int LevelColors::getRandom(const std::vector<int>& exclude) const
{
    if (all.empty())
        return 0;
    std::vector<double> weights;
    for (const LevelObjectColor& entry : all) {
        bool isExcluded = std::find(exclude.begin(), exclude.end(), entry.getColor()) != exclude.end();
        // Excluded entries stay in with weight 0, so that the drawn index still fits the list:
        // three colours of weight 1 without the second give 1, 0, 1.
        weights.push_back(isExcluded ? 0 : entry.getProbability());
    }
    return all[Random::current().weighted(weights)].getColor();
}

}
