#pragma once

#include "staticData/quests/QuestMap.h"
#include "staticData/quests/TaskType.h"

#include <optional>

namespace quenbrook {

class Collection;
class Monster;
class MonsterGroup;
class Quest;
class UserMap;

// One thing to do in a quest.
class Task : public Counted {
public:
    // `id` is its number in the quest, from 1; `taskId` its own, which its text has too.
    Task(int id, int taskId, Quest& quest, const Value& record);
    ~Task() override;

    int getId() const { return id; }
    int getTaskId() const { return taskId; }
    Quest* getQuest() const { return quest.get(); }
    // See `TaskType`.
    int getType() const { return type; }
    // Where a quest has main tasks, they alone decide whether it is finished.
    bool isMain() const { return main; }
    std::string getDescription() const;
    Ref<Clip> getIcon(double scale = 1) const;
    // For the log.
    std::string toString() const;

    // What it needs. Whatever it does not name is none.
    int getNeedCount() const { return needCount; }
    void setNeedCount(int count) { needCount = count; }
    Item* getNeedItem() const { return needItem.get(); }
    Collection* getNeedCollection() const { return needCollection.get(); }
    const QuestMap* getNeedMap() const { return needMap ? &*needMap : nullptr; }
    // The fewest stars with which a level counts.
    int getStars() const { return stars; }
    Phenomen* getNeedPhenomenon() const { return needPhenomenon.get(); }
    Area* getArea() const { return area.get(); }
    Monster* getNeedMonster() const { return needMonster.get(); }
    MonsterGroup* getNeedMonsterGroup() const { return needMonsterGroup.get(); }
    int getRuneId() const { return 0; }
    // Any win in a place will do, and its picture is that of a hundred others.
    bool isPlainWin() const;
    // Its level must be played in the mode that it names.
    bool isNeedForceMapMode() const;

    // Whether a level brings it on: on this place as it is now, or against this monster.
    bool isDoneOnMap(const UserMap& userMap) const;
    bool isDoneWithMonster(int monsterId) const;
    // Whether the phenomenon is one that it wants gone.
    bool isAboutPhenomenon(const Phenomen* phenomenon) const;
    // It names no place, or this one with no mode or the given one.
    bool allowsMap(int mapId, const MapMode* mode) const;

private:
    void readNeeds(const Value& params);
    Ref<Clip> needIcon(double scale) const;
    Ref<Clip> typeIcon(double scale) const;

    Weak<Quest> quest;
    int id;
    int type;
    Ref<Item> needItem;
    Ref<Collection> needCollection;
    int needCount = 1;
    std::optional<QuestMap> needMap;
    int stars = 0;
    Ref<Phenomen> needPhenomenon;
    bool main;
    Ref<Area> area;
    Ref<Monster> needMonster;
    Ref<MonsterGroup> needMonsterGroup;
    int taskId;
    int gameObject = 0;
    int levelId = -1;
    bool forceMode = false;
};

}
