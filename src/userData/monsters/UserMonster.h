#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Monster;

// A monster's visit to the player.
class UserMonster : public Disposable {
public:
    Monster* getMonster() const;
};

}
