#include "global/GameTimer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Timer* GameTimer::getTimer()
{
    notBuiltYet("GameTimer.getTimer");
    return nullptr;
}

void GameTimer::update(uint32_t seconds)
{
    notBuiltYet("GameTimer.update");
}

void GameTimer::stopOnline()
{
    notBuiltYet("GameTimer.stopOnline");
}

}
