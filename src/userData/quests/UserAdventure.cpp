#include "userData/quests/UserAdventure.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

UserQuest* UserAdventure::getUserQuest() const
{
    notBuiltYet("UserAdventure.getUserQuest");
    return nullptr;
}

}
