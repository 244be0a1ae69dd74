#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Monster;

// A monster's visit to the player.
class UserMonster : public Disposable {
public:
    Monster* getMonster() const;
    // Its place in the area.
    int getId() const;
    int getAreaId() const;
    int getMonsterId() const;
};

}
