#include "gui/windows/community/CommunityInviteWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void CommunityInviteWindow::of(const Player&)
{
    notBuiltYet("CommunityInviteWindow.of");
}

}
