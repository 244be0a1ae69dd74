#pragma once

#include "staticData/items/ItemCount.h"

#include <optional>
#include <string>

namespace quenbrook {

// One adventure of the catalogue: a line of quests with a place of its own, a monster and a chest at the end.
class AdventureData : public Counted {
public:
    explicit AdventureData(const Value& record);

    int getId() const { return id; }
    const std::string& getName() const { return name; }
    int getLevel() const { return level; }
    const std::string& getIconName() const { return iconName; }
    bool isNew() const { return newMark; }

    // By their ids. The quest is the first one of the line; without a place it is 0.
    int getPrizeItemId() const { return prizeItemId; }
    int getDropId() const { return dropId; }
    int getMonsterGroup() const { return monsterGroup; }
    int getMapId() const { return mapId; }
    int getStartQuestId() const { return startQuestId; }
    int getCollectionId() const { return collectionId; }
    int getNextId() const { return nextId; }
    // To be gathered for the prize, each once.
    const std::vector<int>& getItems() const { return items; }

    // When it runs, in server seconds. Without an end it isn't limited in time.
    uint32_t getStime() const { return stime; }
    uint32_t getEtime() const { return etime; }

    bool isAvailableForLang(const std::string& lang) const;
    bool isAvailableSN(const std::string& network) const;

private:
    int id;
    std::string name;
    int level;
    int prizeItemId;
    int monsterGroup;
    int dropId;
    int startQuestId;
    int collectionId;
    bool newMark;
    int mapId;
    std::string iconName;
    std::optional<std::vector<std::string>> languages;
    std::vector<std::string> skippedNetworks;
    uint32_t stime;
    uint32_t etime;
    int nextId;
    std::vector<int> items;
};

}
