#include "global/GameChecks.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void GameChecks::onMade()
{
    notBuiltYet("GameChecks");
}

}
