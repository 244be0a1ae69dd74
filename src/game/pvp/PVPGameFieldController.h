#pragma once

#include "game/GameFieldController.h"

namespace quenbrook {

class PVPFightController;

// One level of a fight.
class PVPGameFieldController : public GameFieldController {
public:
    static GameFieldController* startGame(PVPFightController& fight, GameContainer& container);
};

}
