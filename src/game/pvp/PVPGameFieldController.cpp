#include "game/pvp/PVPGameFieldController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

GameFieldController* PVPGameFieldController::startGame(PVPFightController&, GameContainer&)
{
    notBuiltYet("PVPGameFieldController.startGame");
    return nullptr;
}

}
