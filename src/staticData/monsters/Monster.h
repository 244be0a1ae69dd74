#pragma once

#include "core/controllers/ResourcesList.h"
#include "staticData/items/ItemCount.h"

namespace quenbrook {

class Area;
class Clip;
class ClipAnim;
class Drop;
class MonsterGroup;

// A monster that visits the world map, with what it needs and what it drops.
class Monster : public Counted {
public:
    // The tutorial tells of its first visit.
    static constexpr int MONSTER_DRIADA = 2;

    explicit Monster(const Value& record);
    ~Monster() override;

    int getId() const { return id; }
    std::string getName() const;
    std::string getDescription(bool isFriend = false) const;
    MonsterGroup* getGroup() const { return group.get(); }
    bool livesIn(const Area& area) const;

    // The fight
    int getMaxHealth() const { return maxHealth; }
    // Energy comes last.
    const ItemCounts& getNeedItemCounts(bool isFriend = false) const;
    int getNeedEnergy() const;
    // For which it can be beaten at once, or none.
    ItemCount* getBuyItem(bool isFriend = false) const;

    // What it drops, those that a quest needs first. Counts are 0.
    ItemCounts getCanFindItems(bool isFriend = false, bool checkLocked = true) const;
    // The first drop with soft currency, or none.
    Drop* getMoneyAndExpReward(bool isFriend = false) const;

    // Its art. The skeletal one is loaded when it shows up.
    std::string getImagePath() const;
    // 128 wide at scale 1.
    Ref<Clip> getIcon(double scale = 1) const;
    Ref<ClipAnim> getClip() const;
    std::vector<std::string> getAnimNames() const;
    std::vector<ResourceEntry> getResourcesToLoad() const;

private:
    std::string animName() const;

    int id;
    Ref<MonsterGroup> group;
    ItemCounts needItems;
    int maxHealth;
    Ref<ItemCount> buyItem;
    std::vector<Ref<Drop>> drops;
    std::vector<Ref<Drop>> friendDrops;
};

}
