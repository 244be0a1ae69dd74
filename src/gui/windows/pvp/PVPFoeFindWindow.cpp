#include "gui/windows/pvp/PVPFoeFindWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<PVPFoeFindWindow> PVPFoeFindWindow::of(Promise<Ref<PVPFightData>>, OnBattle)
{
    notBuiltYet("PVPFoeFindWindow.of");
    return make<PVPFoeFindWindow>();
}

}
