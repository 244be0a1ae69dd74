/*
 * Owns the quest groups, filled once by the constructor; getById lends a plain pointer and passes
 * on no ownership.
 */
#pragma once

#include "staticData/quests/QuestGroup.h"

#include <vector>

namespace quenbrook {

class QuestGroups : public Counted {
public:
    explicit QuestGroups(const Value& records);

    QuestGroup* getById(int id) const;
    const std::vector<Ref<QuestGroup>>& getAll() const { return all; }

private:
    std::vector<Ref<QuestGroup>> all;
};

}
