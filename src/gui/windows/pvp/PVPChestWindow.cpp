#include "gui/windows/pvp/PVPChestWindow.h"

#include "gui/windows/pvp/PVPLoseWindow.h"
#include "gui/windows/pvp/PVPRowWinWindow.h"
#include "gui/windows/pvp/PVPWinWindow.h"
#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<PVPChestWindow> PVPChestWindow::of(ItemCounts)
{
    notBuiltYet("PVPChestWindow.of");
    return make<PVPChestWindow>();
}

Ref<PVPWinWindow> PVPWinWindow::of(int, int, int, int, PVPFoePlayer&, Callback<> onContinue)
{
    notBuiltYet("PVPWinWindow.of", std::move(onContinue));
    return make<PVPWinWindow>();
}

Ref<PVPLoseWindow> PVPLoseWindow::of(int, int, PVPFoePlayer&, Callback<> onContinue)
{
    notBuiltYet("PVPLoseWindow.of", std::move(onContinue));
    return make<PVPLoseWindow>();
}

Ref<PVPRowWinWindow> PVPRowWinWindow::of(Callback<> onContinue)
{
    notBuiltYet("PVPRowWinWindow.of", std::move(onContinue));
    return make<PVPRowWinWindow>();
}

}
