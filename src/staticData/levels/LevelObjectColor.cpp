/*
 * Keeps NaN out of the weights: it is reported and replaced by 0, while other values, negative
 * ones included, pass unchanged.
 */
#include "staticData/levels/LevelObjectColor.h"

#include "core/Game.h"
#include "global/logs/Log.h"
#include "gui/windows/InfoWindow.h"
#include "userData/UserData.h"

#include <cmath>

namespace quenbrook {

LevelObjectColor::LevelObjectColor(int color, double probability)
    : color(color), probability(checkedProbability(probability))
{
}

void LevelObjectColor::NaNError()
{
    // Without a user the first test fails and the message goes to the log.
    if (Game::getUser() && Game::getUser()->isTester())
        InfoWindow::of("Color is NaN", "Color is NaN");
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
