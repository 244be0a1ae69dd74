#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class UserQuest;

// One of the player's quests in the column.
class QuestIcon : public Clip {
public:
    UserQuest* getUserQuest() const;
};

}
