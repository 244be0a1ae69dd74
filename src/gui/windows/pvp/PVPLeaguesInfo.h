#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

// All leagues and the player's own, which opens before his eyes when it is new.
class PVPLeaguesInfo : public CommonWindow {
public:
    static Ref<PVPLeaguesInfo> of(bool needAnimate = false, Callback<> onClosed = {});
};

}
