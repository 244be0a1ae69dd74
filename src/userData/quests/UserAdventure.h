#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class UserQuest;

// One box of quests.
class UserAdventure : public Disposable {
public:
    // Which the player is at, or none.
    UserQuest* getUserQuest() const;
};

}
