#pragma once

#include "staticData/monsters/Monster.h"

namespace quenbrook {

// All monsters in the order of their records.
class Monsters : public Counted {
public:
    explicit Monsters(const Value& records);

    Monster* getById(int id) const;
    const std::vector<Ref<Monster>>& getAll() const { return all; }
    // Those at home in a land; only of the given groups when there are any to choose from.
    std::vector<Ref<Monster>>
    getByAreaId(const Area& area, const std::vector<Ref<MonsterGroup>>* availableGroups = nullptr) const;
    std::vector<Ref<Monster>> getByGroupId(int group) const;
    // Where monsters that the player has met are at home, or nothing.
    std::string getPossibleMonsterHint() const;

private:
    std::vector<Ref<Monster>> all;
};

}
