#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Run.h"
#include "staticData/items/ItemCount.h"

#include <string>

namespace quenbrook {

class AdventureData;
class Clip;
class Map;
class Monster;
class QuestGroup;
class Task;
class TextureCache;
class UserMap;
class UserQuest;

// How the player stands in an adventure. Whether it is shown, runs and how long is worked out from the quest
// book and the server's time whenever somebody asks.
class UserAdventure : public Disposable {
public:
    explicit UserAdventure(Ref<AdventureData> data);
    ~UserAdventure() override;

    int getId() const;
    const AdventureData& getAdventureData() const { return *data; }
    std::string getName() const;
    std::string getDescription() const;
    Ref<Clip> getIcon(double scale = 1) const;
    bool isNew() const;

    // What belongs to it. Single ones are none where its record names nothing.
    Item* getPrizeItem() const { return prizeItem.get(); }
    Monster* getMonster() const { return monster.get(); }
    Map* getMap() const { return map.get(); }
    UserMap* getUserMap() const;
    // The key of its place.
    Item* getOpenMapItem() const;
    QuestGroup* getQuestGroup() const { return questGroup.get(); }
    // Unfinished ones that the player has, and the one that he is at.
    std::vector<Ref<UserQuest>> getUserQuests() const;
    UserQuest* getUserQuest() const;
    bool haveQuest(const UserQuest& userQuest) const;

    // What to gather: parts and charges of the key, and things for the prize.
    const ItemCounts& getNeedItemsForOpen() const { return needItemsForOpen; }
    const ItemCounts& getNeedItemsForReward() const { return needItemsForReward; }
    bool isOpenMapItem(const Item& item) const { return getOpenMapItem() == &item; }
    bool isNeedItemForOpen(const Item& item) const;
    bool isNeedItemForReward(const Item& item) const;
    int getNeedItemCount(const Item& item) const;
    // What the player has of it, and no more than is needed. Things for the prize are counted by their quest.
    int getCurrentItemCount(const ItemCount& itemCount) const;
    // The place is open, or its key is there.
    bool canGoToMap() const;

    // How it stands
    bool isActive() const { return active; }
    // For the player or by its time.
    bool isRunning() const { return active || isActiveByTime(); }
    bool isDone() const { return done; }
    bool isPrizeWaiting() const { return havePrize; }
    bool needToShow() const;

    // Its time
    bool isTimeAdventure() const;
    bool isActiveByTime() const;
    // Seconds; `NO_END` where nothing presses.
    int getTimeLeft() const;
    static constexpr int NO_END = 2147483647;

    // Lets the player open the chest at its end, if that waits.
    void getReward();

    // Replies
    void setActive(bool value) { active = value; }
    void makeDone() { done = true; }
    void forceByTime() { forcedByTime = true; }
    void setPrizeAvailability(bool value) { havePrize = value; }

protected:
    void onMade() override;

private:
    void findNeedItems();
    // Of its quests the one that looks for the item, or none.
    const Task* getTaskFor(const Item& item) const;
    bool isWhole() const;
    void openChest(Callback<const ItemCounts&> onItems, Callback<> onRefused);

    static const PerRun<Ref<TextureCache>> CACHE;

    Ref<AdventureData> data;
    Ref<Item> prizeItem;
    Ref<Monster> monster;
    Ref<Map> map;
    Ref<QuestGroup> questGroup;
    ItemCounts needItemsForOpen;
    ItemCounts needItemsForReward;
    bool active = false;
    bool done = false;
    bool havePrize = false;
    bool forcedByTime = false;
};

}
