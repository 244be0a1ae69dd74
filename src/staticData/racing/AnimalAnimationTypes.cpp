/*
 * Maps the pet ids 1 to 4 to the names of their figures, and other ids to an empty string.
 */
#include "staticData/racing/AnimalAnimationTypes.h"

namespace quenbrook {

std::string AnimalAnimationTypes::getAnimByPetId(int petId)
{
    switch (petId) {
    case EARTH:
        return "com_dragon_6";
    case AIR:
        return "com_dragon_12";
    case FIRE:
        return "com_dragon_2";
    case WATER:
        return "com_dragon_8";
    default:
        return {};
    }
}

}
