#include "gui/windows/ChooseAreaWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ChooseAreaWindow::of()
{
    notBuiltYet("ChooseAreaWindow.of");
}

}
