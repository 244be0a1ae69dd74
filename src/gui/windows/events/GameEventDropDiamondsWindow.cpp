#include "gui/windows/events/GameEventDropDiamondsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void GameEventDropDiamondsWindow::of(UserOfferDiamonds&)
{
    notBuiltYet("GameEventDropDiamondsWindow.of");
}

}
