#include "gui/windows/community/CommunityPayWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void CommunityPayWindow::of(const ItemCounts&, const Value&)
{
    notBuiltYet("CommunityPayWindow.of");
}

}
