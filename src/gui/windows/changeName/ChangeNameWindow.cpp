#include "gui/windows/changeName/ChangeNameWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ChangeNameWindow::of()
{
    notBuiltYet("ChangeNameWindow.of");
}

}
