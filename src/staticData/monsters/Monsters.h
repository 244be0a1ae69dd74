#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"
#include "staticData/monsters/Monster.h"

#include <vector>

namespace quenbrook {

// All monsters in the order of their records.
class Monsters : public Counted {
public:
    explicit Monsters(const Value& records);

    Monster* getById(int id) const;
    const std::vector<Ref<Monster>>& getAll() const { return all; }
    // Where monsters that the player has met are at home, or nothing.
    std::string getPossibleMonsterHint() const;

private:
    std::vector<Ref<Monster>> all;
};

}
