#pragma once

#include "gui/components/CommonWindow.h"
#include "staticData/items/ItemCount.h"
#include "userData/pvp/PVPPlayer.h"

#include <vector>

namespace quenbrook {

// What the player's place in an ended room gives.
class PVPLeagueRewardWindow : public CommonWindow {
public:
    static Ref<PVPLeagueRewardWindow> of(const ItemCounts& reward, const std::vector<Ref<PVPPlayer>>& players,
                                         Callback<> onClosed);
};

}
