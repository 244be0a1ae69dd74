#pragma once

#include "staticData/quests/QuestGroup.h"
#include "staticData/quests/Task.h"

namespace quenbrook {

class Drop;

// A quest of the catalogue: who gives it, what to do, what it pays and what it waits for.
class Quest : public Counted {
public:
    Quest(const Value& record, const Value& tasks);
    ~Quest() override;

    int getId() const { return id; }
    // None when its record names none.
    QuestGroup* getGroup() const { return group.get(); }
    // Its place in the group.
    int getOrder() const { return order; }
    Quest* getNextQuest() const { return nextQuest.get(); }
    Quest* getPrevQuest() const;
    // It can open its group.
    bool isStart() const { return start; }
    bool isMainQuest() const { return mainQuest; }
    bool isRandomQuest() const;

    // When it may begin
    bool isActive() const { return active; }
    int getMinPlayerLevel() const { return minPlayerLevel; }
    // Of another group, to be passed first; or none.
    Quest* getInQuest() const { return inQuests.empty() ? nullptr : inQuests.front().get(); }
    // Getting it starts the quest; or none.
    Item* getInitItem() const { return initItem.get(); }
    bool isEnable() const;
    bool isAvailableInSoc() const;

    // What to do and what it pays
    const std::vector<Ref<Task>>& getTasks() const { return tasks; }
    std::vector<Ref<Task>> getMainTasks() const;
    Task* getTaskById(int taskKey) const;
    void updateTasks() {}
    Drop* getPrize() const { return prize.get(); }
    uint32_t getTime() const { return time; }

    // Texts and pictures
    std::string getName() const;
    std::string getDescription() const;
    std::string getResultDescription() const;
    Ref<Clip> getIcon(double scale = 1) const;
    int getPersonId() const { return personId; }
    std::string getPeronName() const;
    Ref<ClipLoader> getPersonMovie(double scale = 1, bool full = false) const;
    int getFinishQuestPersonId() const { return finishPersonId; }
    std::string getFinishQuestPersonName() const;
    Ref<ClipLoader> getFinishQuestPersonMovie(double scale = 1, bool full = false) const;

private:
    friend class Quests;

    void readRest(const Value& record, const Value& tasks);
    bool isNextInGroup() const;

    int id;
    Ref<QuestGroup> group;
    int minPlayerLevel;
    int order;
    bool start;
    bool active;
    bool mainQuest;
    int personId;
    int finishPersonId;
    Ref<Drop> prize;
    Ref<Item> initItem;
    std::vector<std::string> skippedNetworks;
    uint32_t time = 0;
    std::vector<Ref<Task>> tasks;

    // Linked by the catalogue
    Weak<Quest> nextQuest;
    std::vector<Weak<Quest>> inQuests;
};

}
