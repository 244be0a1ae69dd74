/*
 * Builds the catalogue in two passes, because a quest can name one that is made after it: first
 * each quest is stored under its id, then the links between them are set. The searches by group
 * walk the map in ascending id, so the lowest id that fits wins.
 */
#include "staticData/quests/Quests.h"

namespace quenbrook {

Quests::Quests(const Value& tasks, const Value& records)
{
    for (const Value& record : records.values())
        all[record["id"].toInt()] = make<Quest>(record, tasks);
    // The record is looked up here by key, so the links rely on each record being keyed by its own
    // id.
    for (const auto& [id, quest] : all)
        link(*quest, records[id]);
}

void Quests::link(Quest& quest, const Value& record) const
{
    quest.nextQuest = getById(record["next"].toInt());
    // The order matters: Quest::getInQuest gives only the front one, so inquest2 shows there only
    // when inquest finds no quest.
    for (const char* key : {"inquest", "inquest2"})
        if (Quest* before = getById(record[key].toInt()))
            quest.inQuests.push_back(before);
}

Quest* Quests::getById(int id) const
{
    auto found = all.find(id);
    return found == all.end() ? nullptr : found->second.get();
}

std::vector<Ref<Quest>> Quests::getAllQuestsByGroup(const QuestGroup& group) const
{
    std::vector<Ref<Quest>> result;
    for (const auto& [id, quest] : all)
        if (quest->getGroup() == &group)
            result.push_back(quest);
    return result;
}

Quest* Quests::getFirstQuestInGroup(const QuestGroup& group) const
{
    for (const auto& [id, quest] : all)
        if (quest->getGroup() == &group && quest->isStart())
            return quest.get();
    return nullptr;
}

Quest* Quests::getNextQuestByGroup(const QuestGroup& group, const Quest* lastQuest) const
{
    if (group.isOffer())
        return nullptr;
    auto mayBegin = [](const Quest* quest) { return quest && !quest->getInitItem() && quest->isEnable(); };
    // After a finished quest only its direct successor is tried; if that may not begin, the other
    // start quests are not searched.
    if (lastQuest)
        return mayBegin(lastQuest->getNextQuest()) ? lastQuest->getNextQuest() : nullptr;
    for (const auto& [id, quest] : all)
        if (quest->getGroup() == &group && quest->isStart() && mayBegin(quest.get()))
            return quest.get();
    return nullptr;
}

}
