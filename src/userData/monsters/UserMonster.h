#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Area;
class Monster;

// A monster's visit to the player.
class UserMonster : public Disposable {
public:
    UserMonster(int placeId, Ref<Area> area, Ref<Monster> monster, int healthLeft);
    ~UserMonster() override;

    Monster* getMonster() const { return monster.get(); }
    int getMonsterId() const;
    // Its place in the area.
    int getId() const { return placeId; }
    Area* getArea() const { return area.get(); }
    int getAreaId() const;

    // How much of it is gone, and whether all is.
    int getHealth() const;
    bool isFull() const { return healthLeft <= 0; }
    // To what is left.
    void setHealth(int value) { healthLeft = value; }

    // The player has all that the fight needs.
    bool isEnoughResources(bool isFriend = false) const;
    // The level of its fight; 0 before the first one started.
    int getLevel() const { return level; }
    void setLevel(int value) { level = value; }

    // Until its place has shown how it arrived.
    bool isNew() const { return arrived; }
    void setNew(bool value) { arrived = value; }

private:
    int placeId;
    Ref<Area> area;
    Ref<Monster> monster;
    int healthLeft;
    bool arrived = false;
    int level = 0;
};

}
