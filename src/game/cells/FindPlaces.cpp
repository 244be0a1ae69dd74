/*
 * Searches by backtracking for ways to lay the rectangles that the level allows for hidden
 * targets. choose() lets search() collect up to 30 complete arrangements within a budget of steps
 * and picks one at random. The state of the search and its results stay in the members and are
 * never reset, so an instance serves one choose().
 */
#include "game/cells/FindPlaces.h"

#include "global/logs/Log.h"
#include "platform/base/Random.h"
#include "staticData/levels/Level.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr size_t MAX_ARRANGEMENTS = 30;
// Where nothing fits, the search would go through all choices.
constexpr int MAX_STEPS = 100000;

bool overlap(const FindPlaces::Place& first, const FindPlaces::Place& second)
{
    return first.x < second.x + second.width && second.x < first.x + first.width &&
           first.y < second.y + second.height && second.y < first.y + first.height;
}

}

FindPlaces::FindPlaces(const Level& level) : level(level)
{
    // The code of a cell holds the width in tens and the height in units: 23 is 2 wide and 3 high.
    for (int x = 0; x < level.getWidth(); ++x)
        for (int y = 0; y < level.getHeight(); ++y)
            if (const int size = level.getCell(x, y)->getFindObject(); size > 0)
                candidates.push_back({x, y, size / 10, size % 10});
}

std::vector<FindPlaces::Place> FindPlaces::choose(size_t count)
{
    taken.resize(candidates.size());
    search(count);
    if (arrangements.size() < count)
        log("Error in generateFindObjects. Can't find all places for all targets");
    return Random::current().pick(arrangements);
}

void FindPlaces::search(size_t count)
{
    if (placed.size() == count) {
        arrangements.push_back(placed);
        return;
    }
    if (hopeless.contains(taken))
        return;
    const size_t found = arrangements.size();
    for (size_t i = 0; i < candidates.size(); ++i) {
        if (arrangements.size() >= MAX_ARRANGEMENTS || ++steps > MAX_STEPS)
            return;
        if (taken[i] || !fits(candidates[i]))
            continue;
        taken[i] = true;
        placed.push_back(candidates[i]);
        search(count);
        placed.pop_back();
        taken[i] = false;
    }
    // Reached only when all candidates were tried. A search cut short by the limits returns
    // earlier, as it proves nothing about this set.
    if (arrangements.size() == found)
        hopeless.insert(taken);
}

bool FindPlaces::fits(const Place& place) const
{
    return place.x + place.width <= level.getWidth() && place.y + place.height <= level.getHeight() &&
           std::ranges::none_of(placed, [&](const Place& other) { return overlap(place, other); });
}

}
