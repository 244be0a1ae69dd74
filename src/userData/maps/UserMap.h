#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

#include <array>
#include <string>
#include <vector>

namespace quenbrook {

class Item;
class Map;
class MapMode;
class Phenomen;
class UserOfferLevels;

// The player's state of a place.
class UserMap : public Disposable {
public:
    // Decks of modes that a card can bring, as the server counts them
    static constexpr int COMMON_MODES = 1;
    static constexpr int PHENOMENON_MODES = 2;

    explicit UserMap(Ref<Map> map);
    ~UserMap() override;

    // The place
    Map* getMap() const { return map.get(); }
    int getMapId() const;
    // An offer that holds the place gives it its name.
    std::string getName() const;
    bool isEnabled() const { return enabled; }
    // Which level is played there now.
    int getLevel() const { return level; }
    // What a level can bring, what a quest needs first.
    std::vector<Ref<Item>> getCanFindItems() const;

    // Its rules. Both are none while the place is closed.
    MapMode* getMode() const { return mode.get(); }
    // 0 without one.
    int getModeId() const;
    // For the next level only: the server is not told.
    void setMode(MapMode* value);
    // Already drawn, by deck: 0 common modes, 1 those of phenomenons.
    const std::vector<Ref<MapMode>>& getChangedMods(int type) const { return changedModes.at(type); }
    // Earlier modes of the circle, the present one, later ones. Empty where an offer holds the place.
    std::vector<Ref<MapMode>> getNextModes(int wasModeCount, int nextModeCount) const;
    // By deck as the server counts them. The callback gets the reply.
    void changeMode(int type, Callback<const Value&> callback);

    // A guest who changes the rules there
    Phenomen* getPhenomenon() const;
    bool hasPhenomenon() const { return getPhenomenon() != nullptr; }

    // What a level costs, and what the phenomenon's part of that is even where an offer waives it
    int getNeedEnergy() const;
    int getAddEnergy() const;

    // The series of levels that is played there, or none.
    UserOfferLevels* getOffer() const;
    bool isRollbackLevel() const;

    // Replies
    void update(const Value& maps);
    // The common mode to which the place returns when its guest leaves.
    void updateWasMode(const Value& modeId);

private:
    void open(const Value& maps);

    Ref<Map> map;
    bool enabled = false;
    int level = 0;
    Ref<MapMode> mode;
    Ref<MapMode> baseMode;
    std::array<std::vector<Ref<MapMode>>, 2> changedModes;
};

}
