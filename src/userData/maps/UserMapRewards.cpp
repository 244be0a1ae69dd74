#include "userData/maps/UserMapRewards.h"

namespace quenbrook {

void UserMapRewards::update(const Value& rewards)
{
    if (Value chest = rewards["chst"]; chest.isPresent())
        chestType = chest.toInt();
}

}
