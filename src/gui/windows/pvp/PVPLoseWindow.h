#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class PVPFoePlayer;

class PVPLoseWindow : public CommonWindow {
public:
    static Ref<PVPLoseWindow> of(int myScore, int foeScore, PVPFoePlayer& foe, Callback<> onContinue);
};

}
