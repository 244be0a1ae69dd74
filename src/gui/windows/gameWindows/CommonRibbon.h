#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class BackGlass;

// A band across the level's screen that drops in, tells something and drops out. The level goes on when it
// is out, so whatever closes it calls back.
class CommonRibbon : public CommonWindow {
public:
    // The layout lies in the middle of the band, whose colour tells the level's difficulty. The height is
    // that of the layout.
    CommonRibbon(const std::string& className, int difficulty, double bandHeight, Callback<> onClose);
    ~CommonRibbon() override;

    Ref<ServerLogsParams> getLogParams() const override;

protected:
    void onMade() override;
    void realShow(double tweenTime, bool sound) override;
    void onShow() override;
    void realHide(bool sound) override;
    void onStageResize() override;
    Placement showContentParams() const override;
    Placement hideContentParams() const override;

    // Seconds that it stays without a tap.
    virtual double getDelay() const { return 1.5; }

    Ref<Clip> layout;

private:
    void onOut();

    Ref<BackGlass> band;
    double bandHeight;
    Callback<> onClose;
};

}
