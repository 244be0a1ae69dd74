#pragma once

#include "staticData/mapMods/MapMode.h"
#include "staticData/maps/Map.h"

namespace quenbrook {

// Where a task is done.
class QuestMap {
public:
    QuestMap(Ref<Map> map, Ref<MapMode> mode) : map(std::move(map)), mode(std::move(mode)) {}

    Map* getMap() const { return map.get(); }
    // None when any will do.
    MapMode* getMode() const { return mode.get(); }

private:
    Ref<Map> map;
    Ref<MapMode> mode;
};

}
