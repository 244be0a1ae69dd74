#pragma once

#include "gui/windows/pvp/PVPResultWindow.h"

namespace quenbrook {

class ClipAnim;

// A won duel: what it counts, and how much more on the later steps of the path.
class PVPWinWindow : public PVPResultWindow {
public:
    static Ref<PVPWinWindow> of(int winCount, int multiplier, int myScore, int foeScore, PVPFoePlayer& foe,
                                Callback<> onContinue);

    PVPWinWindow(int winCount, int multiplier, int myScore, int foeScore, PVPFoePlayer& foe,
                 Callback<> onContinue);

protected:
    void onMade() override;
    void onShow() override;

private:
    void dropCount();
    // One after the other, up to the multiplier.
    void multiply(int times);
    void endMultiplying();
    void setCount(double value);

    const int winCount;
    const int multiplier;
    Ref<ClipText> count = part<ClipText>("txt_count");
    Ref<ClipAnim> cups;
    Ref<ClipAnim> guests;
    // None when the win counts once.
    Ref<ClipAnim> times;
};

}
