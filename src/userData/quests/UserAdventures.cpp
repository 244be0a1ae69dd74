#include "userData/quests/UserAdventures.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserAdventures::update(const Value&)
{
    notBuiltYet("UserAdventures.update");
}

UserAdventure* UserAdventures::takePrizeAdventure() const
{
    notBuiltYet("UserAdventures.takePrizeAdventure");
    return nullptr;
}

}
