#include "staticData/items/ItemType.h"

#include <algorithm>

namespace quenbrook {

bool ItemType::canUse(std::string_view type)
{
    constexpr std::string_view USABLE[] = {EXP_PROBABILITY,          BUFF_MOVES,      FIND_MONEY_PROBABILITY,
                                           ENERGY_REGENERATION_TIME, ENERGY,          CAN_BE_USE,
                                           ADD_MAX_ENERGY,           REFRESH_MONSTERS};
    return std::find(std::begin(USABLE), std::end(USABLE), type) != std::end(USABLE);
}

}
