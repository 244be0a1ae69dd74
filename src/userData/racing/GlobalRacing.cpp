#include "userData/racing/GlobalRacing.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void GlobalRacing::checkOnStart()
{
    notBuiltYet("GlobalRacing.checkOnStart");
}

void GlobalRacing::showRacingWindow()
{
    notBuiltYet("GlobalRacing.showRacingWindow");
}

void GlobalRacing::update(const Value&)
{
    notBuiltYet("GlobalRacing.update");
}

void GlobalRacing::resetMyRacing()
{
    notBuiltYet("GlobalRacing.resetMyRacing");
}

}
