#pragma once

#include "gui/components/CommonWindow.h"
#include "staticData/items/ItemCount.h"
#include "userData/pvp/PVPPlayer.h"

#include <vector>

namespace quenbrook {

// The first three of an ended room, the player's own place, and what it gives.
class PVPLeagueRewardWindow : public CommonWindow {
public:
    // The callback runs when the window has closed, however that came.
    static Ref<PVPLeagueRewardWindow> of(const ItemCounts& reward, const std::vector<Ref<PVPPlayer>>& players,
                                         Callback<> onClosed);

    PVPLeagueRewardWindow(Ref<Clip> content, ItemCounts reward, std::vector<Ref<PVPPlayer>> players);

protected:
    void onMade() override;
    void onShow() override;

private:
    void drawPlayers();
    void drawPlayer(const std::string& slotName, const PVPPlayer& player);
    void drawReward();

    ItemCounts reward;
    std::vector<Ref<PVPPlayer>> players;
    Ref<Clip> bottom = part<Clip>("bottom");
};

}
