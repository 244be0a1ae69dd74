#include "controllers/BuffsController.h"

#include "core/Game.h"
#include "userData/UserData.h"
#include "userData/buffs/UserBuffs.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

void BuffsController::onMade()
{
    notBuiltYet("BuffsController");
}

void BuffsController::showWindow(const std::string&)
{
    notBuiltYet("BuffsController.showWindow");
}

std::vector<UserBuff*> BuffsController::getActiveBuffs()
{
    std::vector<UserBuff*> active;
    for (const char* kind : {"money2_bonus", "level_start_boost", "item_talisman_turns"})
        if (UserBuff* buff = Game::getUser()->getBuffs()->getBuffByType(kind))
            active.push_back(buff);
    return active;
}

}
