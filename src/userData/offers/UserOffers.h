#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

class Map;
class UserOfferLevels;
class Value;

// The player's time-limited offers.
class UserOffers : public Counted {
public:
    // Sets the lowest start level of each offer type from the static records.
    static void updateStartLevels(const Value& records);
    void update(const Value& offers);
    // The wheel is offered at the player's level.
    bool isFortuneEnabled() const;
    // The first series of levels that is played on this place, or none.
    UserOfferLevels* getOfferByMap(const Map& map) const;
};

}
