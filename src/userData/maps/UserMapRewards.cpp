#include "userData/maps/UserMapRewards.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void UserMapRewards::update(const Value&)
{
    notBuiltYet("UserMapRewards.update");
}

}
