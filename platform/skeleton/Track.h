#pragma once

#include "platform/base/Geometry.h"
#include "platform/tween/Ease.h"

#include <vector>

namespace quenbrook {

// One or two numbers over the time of a label. Before the first key its value holds, after the last the
// last; two keys at one time are a jump.
class Track {
public:
    // A switch keeps a key's value until the next one.
    enum Kind { SMOOTH, SWITCH };

    struct Key {
        double time;
        Point value;
        // From the key before to this one.
        Ease ease;
    };

    Track() = default;
    Track(Kind kind, std::vector<Key> keys) : kind(kind), keys(std::move(keys)) {}

    // Without keys: the value at rest.
    Point at(double time, Point rest) const;

private:
    Kind kind = SMOOTH;
    std::vector<Key> keys;
};

}
