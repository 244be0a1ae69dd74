#pragma once

#include "platform/display/Painter.h"

#include <optional>
#include <vector>

namespace quenbrook {

// A convex figure in pixels of the target, corners clockwise.
using Polygon = std::vector<Corner>;

// Where a mask lets the picture through. Quads are cut to it before they go to the graphics processor, so
// that masks of any angle and depth cost no draw call.
class ClipRegion {
public:
    // All that the quads cover together; four corners each, ordered as the painter's are.
    explicit ClipRegion(std::span<const Corner> quads);

    void intersect(const ClipRegion& other);
    bool isEmpty() const { return pieces.empty(); }

    bool contains(std::span<const Corner, 4> quad) const;
    // What is left of a quad. Coordinates, colour and alpha are those of its new corners' places.
    void cut(std::span<const Corner, 4> quad, std::vector<Polygon>& result) const;

private:
    // Convex and apart from each other.
    std::vector<Polygon> pieces;
};

}
