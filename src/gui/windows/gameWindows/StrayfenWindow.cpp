#include "gui/windows/gameWindows/StrayfenWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void StrayfenWindow::of(UserMap&, UserMap&)
{
    notBuiltYet("StrayfenWindow.of");
}

}
