#pragma once

#include "staticData/mapMods/MapMode.h"

#include <vector>

namespace quenbrook {

// The modes in which places can be played.
class MapMods : public Counted {
public:
    explicit MapMods(const Value& records);

    MapMode* getById(int id) const;
    const std::vector<Ref<MapMode>>& getAll() const { return all; }

private:
    std::vector<Ref<MapMode>> all;
};

}
