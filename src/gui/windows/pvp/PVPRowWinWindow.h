#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class PVPRowWinWindow : public CommonWindow {
public:
    static Ref<PVPRowWinWindow> of(Callback<> onContinue);
};

}
