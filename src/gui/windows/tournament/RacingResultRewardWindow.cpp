#include "gui/windows/tournament/RacingResultRewardWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void RacingResultRewardWindow::of()
{
    notBuiltYet("RacingResultRewardWindow.of");
}

}
