#pragma once

#include "gui/windows/gameWindows/EnergyLossWindow.h"

namespace quenbrook {

class UserMap;
class UserMonster;

// Asks whether the player wants to leave the level, and tells what that costs.
class LevelExitWindow2 : public EnergyLossWindow {
public:
    // In a duel there is neither map nor monster.
    static Ref<LevelExitWindow2> of(UserMap* userMap, UserMonster* userMonster, Callback<> onExit,
                                    Callback<> onResume);

    LevelExitWindow2(int energy, Callback<> onExit, Callback<> onResume);

protected:
    void onMade() override;
    void onStageResize() override;
    void onShow() override;

private:
    void showParts();

    Ref<DisplayObject> description = part("txt_desc");
    Ref<Clip> btnExit = part<Clip>("btn_exit");
    Callback<> onExit;
    Callback<> onResume;
};

}
