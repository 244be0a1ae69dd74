#pragma once

#include "staticData/maps/Map.h"

namespace quenbrook {

// The places of the world map.
class Maps : public Counted {
public:
    explicit Maps(const Value& records);

    Map* getById(int id) const;
    // The first that opens at the player level, or none.
    Map* getMapByLevel(int level) const;
    const std::vector<Ref<Map>>& getAll() const { return all; }
    std::vector<Ref<Map>> getAllWithTrophies() const;

private:
    std::vector<Ref<Map>> all;
};

}
