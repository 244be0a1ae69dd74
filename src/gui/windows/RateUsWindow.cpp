#include "gui/windows/RateUsWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<RateUsWindow> RateUsWindow::of(Callback<int>, Callback<int, const std::string&, const std::string&>)
{
    notBuiltYet("RateUsWindow.of");
    return nullptr;
}

void RateUsWindow::showThanks()
{
    notBuiltYet("RateUsWindow.showThanks");
}

}
