#pragma once

#include "core/controllers/ResourcesList.h"
#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

class Clip;
class Map;

// A land of the world map.
class Area : public Counted {
public:
    explicit Area(const Value& record);
    ~Area() override;

    int getId() const { return id; }
    std::string getName() const;
    // How many places for monsters it has.
    int getMonstersMaxCount() const { return monstersMaxCount; }
    // In the order of their records.
    const std::vector<Weak<Map>>& getMaps() const { return maps; }
    // None at either end.
    Area* getNextArea() const { return next.get(); }
    Area* getPrevArea() const { return previous.get(); }

    // Its art, which is loaded when the player goes there
    Ref<Clip> getAreaClip() const;
    std::string getResourceName() const;
    std::string getBackResouceName() const;
    std::string getResourceAnimName() const;
    std::vector<std::string> getAnimNames() const;
    std::vector<ResourceEntry> getResourcesToLoad() const;

    // Called while the static data is read
    void addMap(Map& map);
    void setNextArea(Area& area);

private:
    int id;
    int monstersMaxCount;
    std::vector<Weak<Map>> maps;
    Weak<Area> next;
    Weak<Area> previous;
};

}
