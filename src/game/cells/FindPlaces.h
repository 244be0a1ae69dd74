#pragma once

#include <cstddef>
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
    void search(std::vector<Place>& placed, size_t count);
    bool fits(const Place& place, const std::vector<Place>& placed) const;

    const Level& level;
    std::vector<Place> candidates;
    std::vector<std::vector<Place>> arrangements;
    int steps = 0;
};

}
