#pragma once

#include "gui/windows/pvp/PVPResultWindow.h"

namespace quenbrook {

class ClipAnim;

// A lost duel. The bar shows by how much.
class PVPLoseWindow : public PVPResultWindow {
public:
    static Ref<PVPLoseWindow> of(int myScore, int foeScore, PVPFoePlayer& foe, Callback<> onContinue);

    // How many tenths of the player's total the opponent is ahead, at most all ten.
    static int leadOf(int myScore, int foeScore);

    PVPLoseWindow(int myScore, int foeScore, PVPFoePlayer& foe, Callback<> onContinue);

protected:
    void onMade() override;
    void onShow() override;

private:
    Ref<ClipAnim> dragon;
};

}
