#pragma once

#include "staticData/levels/LevelObjectGroup.h"

#include <map>

namespace quenbrook {

// Turns the type codes of level records into shared objects. Its keys are part of the level format.
class LevelObjects : public Counted {
public:
    LevelObjects();

    // Aliases apply. None for a code that is not registered.
    LevelObject* getById(int id) const;
    const std::map<int, Ref<LevelObject>>& getAll() const { return all; }

    // On which layer of a cell an object id belongs.
    bool isCellObject(int id) const;
    bool isTopObject(int id) const;

    // The key under which an object is written into a level record, or -1.
    int getIndexByLevelObject(const LevelObject& object) const;

    // The number that stands for a kind in the server's logs.
    static int getServerLogObjectId(int type);

private:
    void add(int key, int id, int color, int state = 0);
    void addGroup(int key, std::initializer_list<int> members, double probability = 1);

    std::map<int, Ref<LevelObject>> all;
};

}
