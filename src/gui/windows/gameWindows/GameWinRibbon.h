#pragma once

#include "gui/windows/gameWindows/CommonRibbon.h"

namespace quenbrook {

class Firework;
class Level;

// All targets are met.
class GameWinRibbon : public CommonRibbon {
public:
    static Ref<GameWinRibbon> of(Level& level, Callback<> onClose);

    GameWinRibbon(Level& level, Callback<> onClose);
    ~GameWinRibbon() override;

    void dispose() override;

protected:
    void onMade() override;
    void realShow(double tweenTime, bool sound) override;

private:
    Ref<Firework> firework;
};

}
