#include "userData/quests/UserAdventures.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserAdventures::update(const Value&)
{
    notBuiltYet("UserAdventures.update");
}

std::vector<Ref<UserAdventure>> UserAdventures::getActiveTimeAdventures(bool) const
{
    notBuiltYet("UserAdventures.getActiveTimeAdventures");
    return {};
}

UserAdventure* UserAdventures::takePrizeAdventure() const
{
    notBuiltYet("UserAdventures.takePrizeAdventure");
    return nullptr;
}

}
