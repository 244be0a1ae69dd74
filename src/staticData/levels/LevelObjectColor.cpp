#include "staticData/levels/LevelObjectColor.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "userData/UserData.h"
#include "utils/NotBuiltYet.h"

#include <cmath>

namespace quenbrook {

LevelObjectColor::LevelObjectColor(int color, double probability)
    : color(color), probability(checkedProbability(probability))
{
}

void LevelObjectColor::NaNError()
{
    if (Game::getUser() && Game::getUser()->isTester())
        notBuiltYet("InfoWindow.of");
    else
        log("!!!!!!!!!!!!!!!!!!!Color is NaN");
}

double LevelObjectColor::checkedProbability(double value)
{
    if (!std::isnan(value))
        return value;
    NaNError();
    return 0;
}

}
