#include "userData/quests/UserAdventures.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserAdventures::update(const Value&)
{
    notBuiltYet("UserAdventures.update");
}

}
