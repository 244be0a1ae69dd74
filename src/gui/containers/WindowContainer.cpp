#include "gui/containers/WindowContainer.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void WindowContainer::closeAll()
{
    notBuiltYet("WindowContainer.closeAll");
}

void WindowContainer::close()
{
    notBuiltYet("WindowContainer.close");
}

bool WindowContainer::isEmpty() const
{
    notBuiltYet("WindowContainer.isEmpty");
    return true;
}

Promise<> WindowContainer::onPayWindowsClose()
{
    notBuiltYet("WindowContainer.onPayWindowsClose");
    return Promise<>::resolved();
}

}
