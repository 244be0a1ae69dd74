#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class PVPFoePlayer;

class PVPWinWindow : public CommonWindow {
public:
    static Ref<PVPWinWindow> of(int winCount, int multiplier, int myScore, int foeScore, PVPFoePlayer& foe,
                                Callback<> onContinue);
};

}
