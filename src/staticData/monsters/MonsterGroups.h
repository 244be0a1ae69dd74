/*
 * Keeps shared ownership of the groups, so a pointer from getById is borrowed and must not be
 * deleted.
 */
#pragma once

#include "staticData/monsters/MonsterGroup.h"

namespace quenbrook {

class MonsterGroups : public Counted {
public:
    explicit MonsterGroups(const Value& records);

    MonsterGroup* getById(int id) const;
    const std::vector<Ref<MonsterGroup>>& getAll() const { return all; }

private:
    std::vector<Ref<MonsterGroup>> all;
};

}
