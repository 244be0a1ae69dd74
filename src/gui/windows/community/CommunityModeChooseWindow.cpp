#include "gui/windows/community/CommunityModeChooseWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void CommunityModeChooseWindow::of()
{
    notBuiltYet("CommunityModeChooseWindow.of");
}

}
