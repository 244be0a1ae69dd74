/*
 * Finds the two keys around a time by binary search and blends their values with the later key's
 * ease, so the keys must be sorted by time.
 */
#include "platform/skeleton/Track.h"

#include <algorithm>

namespace quenbrook {

Point Track::at(double time, Point rest) const
{
    if (keys.empty())
        return rest;
    // The first key strictly later than `time`, so of two keys at one time the second counts and
    // the division below is not by 0.
    auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin())
        return next->value;
    const Key& before = *(next - 1);
    if (next == keys.end() || kind == SWITCH)
        return before.value;
    double part = next->ease((time - before.time) / (next->time - before.time));
    return before.value + (next->value - before.value) * part;
}

}
