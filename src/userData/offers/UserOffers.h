#pragma once

#include "platform/base/Ref.h"

#include <string_view>

namespace quenbrook {

class Map;
class UserOfferLevels;
class UserOffer;
class Value;

// The player's time-limited offers.
class UserOffers : public Counted {
public:
    // Sets the lowest start level of each offer type from the static records.
    static void updateStartLevels(const Value& records);
    void update(const Value& offers);
    // None when the player has no such offer.
    UserOffer* getByType(std::string_view type) const;
    // The one for watching adverts may be due again.
    void updateAdOffer();
    // The wheel is offered at the player's level.
    bool isFortuneEnabled() const;
    // After a collection was assembled: opens an offer whose reward that brought.
    void onCollectionCharge();
    // The first series of levels that is played on this place, or none.
    UserOfferLevels* getOfferByMap(const Map& map) const;
};

}
