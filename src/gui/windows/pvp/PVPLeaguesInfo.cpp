#include "gui/windows/pvp/PVPLeaguesInfo.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<PVPLeaguesInfo> PVPLeaguesInfo::of(bool, Callback<> onClosed)
{
    notBuiltYet("PVPLeaguesInfo.of", std::move(onClosed));
    return make<PVPLeaguesInfo>();
}

}
