#include "gui/windows/adventure/AdventuresWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void AdventuresWindow::of()
{
    notBuiltYet("AdventuresWindow.of");
}

}
