#include "game/pvp/PVPFightController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Level* PVPFightController::getCurrentLevel() const
{
    notBuiltYet("PVPFightController.getCurrentLevel");
    return nullptr;
}

}
