#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class ClipAnim;
class PVPLeague;

// All leagues and the player's own, which opens before his eyes when it is new.
class PVPLeaguesInfo : public CommonWindow {
public:
    // The callback runs when the window has closed, however that came.
    static Ref<PVPLeaguesInfo> of(bool needAnimate = false, Callback<> onClosed = {});

    PVPLeaguesInfo(Ref<Clip> content, bool needAnimate);

protected:
    ~PVPLeaguesInfo() override;

    void onMade() override;
    void onShow() override;

private:
    void drawLeague(const PVPLeague& league, int number);

    bool needAnimate;
    // The player's own, while it waits to open.
    Ref<Clip> newLeague;
    Ref<ClipAnim> newSword;
};

}
