#include "gui/windows/pvp/PVPLeagueRewardWindow.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Ref<PVPLeagueRewardWindow> PVPLeagueRewardWindow::of(const ItemCounts&, const std::vector<Ref<PVPPlayer>>&,
                                                     Callback<> onClosed)
{
    notBuiltYet("PVPLeagueRewardWindow.of", std::move(onClosed));
    return make<PVPLeagueRewardWindow>();
}

}
