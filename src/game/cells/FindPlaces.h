#pragma once

#include <cstddef>
#include <set>
#include <vector>

namespace quenbrook {

class Level;

// Looks for places for the hidden targets of a level, where their rectangles don't overlap.
class FindPlaces {
public:
    struct Place {
        int x;
        int y;
        int width;
        int height;
    };

    explicit FindPlaces(const Level& level);

    // One arrangement by chance; empty when there is none.
    std::vector<Place> choose(size_t count);

private:
    void search(size_t count);
    bool fits(const Place& place) const;

    const Level& level;
    std::vector<Place> candidates;
    std::vector<std::vector<Place>> arrangements;
    // Where the search stands, in its order and by candidate.
    std::vector<Place> placed;
    std::vector<bool> taken;
    // What leads to no arrangement, in whatever order it was placed.
    std::set<std::vector<bool>> hopeless;
    int steps = 0;
};

}
