#pragma once

#include "staticData/levels/Level.h"

#include <map>
#include <vector>

namespace quenbrook {

class Item;

// The levels received so far. They come one at a time from replies, never with the static data.
class Levels : public Counted {
public:
    // Also sets up the colours that all levels share.
    Levels();

    // Reads a record and stores the level under its own id.
    void update(const Value& record);
    // Many records by id; the key decides.
    void parseAmf(const Value& records);
    void setLevel(Ref<Level> level);
    void removeLevel(int id);

    Level* getById(int id) const;
    const std::map<int, Ref<Level>>& getAll() const { return all; }
    std::vector<Ref<Level>> getAllSorted() const;

    static std::vector<Ref<Item>> getStartBoosts();
    static std::vector<Ref<Item>> getBoostsForAd();

private:
    std::map<int, Ref<Level>> all;
};

}
