#pragma once

#include "userData/maps/UserMap.h"

#include <map>

namespace quenbrook {

// The player's places.
class UserMaps : public Disposable {
public:
    UserMaps();

    UserMap* getById(int mapId) const;
    // By map id.
    const std::map<int, Ref<UserMap>>& getAll() const { return all; }

    // Modes that a card can bring at the player's level, with those of phenomenons that he may meet.
    std::vector<Ref<MapMode>> getAllAvailableMapModes() const;
    bool isAvailabePhenomenon(const Phenomen& phenomenon) const;

    // Drives the guest away, with the item or for its price. Nothing happens without a guest.
    void kickPhenomen(UserMap& userMap, Callback<> onComplete);
    // The price position that pays for it, -1 for none.
    void unlockMap(UserMap& userMap, int idcnt, Callback<> onComplete);

    void update(const Value& maps, const Value& modes);

private:
    std::map<int, Ref<UserMap>> all;
};

}
