#include "gui/windows/pvp/PVPBankWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<PVPBankWindow> PVPBankWindow::of(Callback<>, bool)
{
    notBuiltYet("PVPBankWindow.of");
    return make<PVPBankWindow>();
}

}
