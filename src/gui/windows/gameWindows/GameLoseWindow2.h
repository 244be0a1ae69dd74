/*
 * Declares a window that adds a play callback and its own entrance to a base that takes the energy
 * and the close callback.
 */
#pragma once

#include "gui/windows/gameWindows/EnergyLossWindow.h"

namespace quenbrook {

class GameStats;
class NoAdButton;
class UserMap;
class UserMonster;

// A level was lost: once more, or back to the map.
class GameLoseWindow2 : public EnergyLossWindow {
public:
    static void of(UserMap* userMap, UserMonster* userMonster, GameStats& stats, bool onTimers,
                   Callback<> onClose, Callback<> onPlay);

    GameLoseWindow2(int energy, Callback<> onClose, Callback<> onPlay);
    ~GameLoseWindow2() override;

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;

private:
    void showParts();

    Ref<DisplayObject> btnClose = part("btn_close");
    // Null until onMade creates it; showParts makes it visible.
    Ref<NoAdButton> btnNoAd;
    Callback<> onPlay;
};

}
