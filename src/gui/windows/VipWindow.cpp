#include "gui/windows/VipWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void VipWindow::of()
{
    notBuiltYet("VipWindow.of");
}

}
