#pragma once

#include "userData/offers/OfferFields.h"

#include <algorithm>

namespace quenbrook {

// What the server counts for an offer, and how much of it the player hasn't seen yet.
class OfferProgress {
public:
    // To be called with each reply. What the first one brings is no gain; a later gain takes the place of one
    // that nobody saw.
    void update(const OfferFields& fields, const std::string& field)
    {
        const int before = count;
        fields.take(field, count);
        if (count != before && !isFirst)
            gain = std::max(0, count - before);
        isFirst = false;
    }

    int getCount() const { return count; }
    int getDelta() const { return gain; }
    void resetDelta() { gain = 0; }

private:
    int count = 0;
    int gain = 0;
    bool isFirst = true;
};

}
