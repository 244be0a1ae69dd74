#pragma once

#include "userData/offers/UserOffer.h"

#include <vector>

namespace quenbrook {

class Map;
class UserOfferLevels;

// The player's time-limited offers. Every change of them is told by "update offers".
class UserOffers : public Disposable {
public:
    using List = std::vector<Ref<UserOffer>>;

    // Sets the lowest start level of each offer type from the static records.
    static void updateStartLevels(const Value& records);

    void update(const Value& offers);
    void removeOffer(const UserOffer& offer);

    const List& getAll() const { return all; }
    // What the column shows, in its order.
    List getAllActive() const;
    // The first one of this type, or none.
    UserOffer* getByType(std::string_view type) const;
    template <typename Offer>
    Offer* get(std::string_view type) const
    {
        return dynamic_cast<Offer*>(getByType(type));
    }
    // The first series of levels that is played on this place, or none.
    UserOfferLevels* getOfferByMap(const Map& map) const;
    // The wheel is offered at the player's level.
    bool isFortuneEnabled() const;

    // The one for watching adverts may be due again.
    void updateAdOffer();
    // After a collection was assembled: opens an offer whose reward that brought.
    void onCollectionCharge();

protected:
    void onMade() override;

private:
    UserOffer* getById(int id) const;
    void updateOne(int id, const Value& offers);
    static Ref<UserOffer> create(int id, const Value& offers);
    // Below their level these kinds show what will come.
    void addPlaceholder(const char* type, int id);
    void addAdventure();
    void tell(const Ref<UserOffer>& offer) const;

    List all;
};

}
