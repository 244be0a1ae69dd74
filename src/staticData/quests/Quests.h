#pragma once

#include "staticData/quests/Quest.h"

#include <map>

namespace quenbrook {

// All quests, linked with those that follow them and those that they wait for.
class Quests : public Counted {
public:
    Quests(const Value& tasks, const Value& records);

    Quest* getById(int id) const;
    const std::map<int, Ref<Quest>>& getAll() const { return all; }
    std::vector<Ref<Quest>> getAllQuestsByGroup(const QuestGroup& group) const;
    // The one that opens it, whether it may begin now or not; or none.
    Quest* getFirstQuestInGroup(const QuestGroup& group) const;
    // The one that may begin now, after the last finished one if there is any; or none.
    Quest* getNextQuestByGroup(const QuestGroup& group, const Quest* lastQuest) const;

private:
    void link(Quest& quest, const Value& record) const;

    std::map<int, Ref<Quest>> all;
};

}
