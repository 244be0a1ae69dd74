#pragma once

#include "gui/components/ShadeWindow.h"

namespace quenbrook {

class ClipAnim;

// Base of the windows that close a level without a win: a sad baker, and the energy that the try costs.
class EnergyLossWindow : public ShadeWindow {
protected:
    // The animation begins with "NAME_open" and goes on with "NAME_idle". Without energy it tells no figure.
    EnergyLossWindow(const std::string& className, const std::string& animName, int energy,
                     Callback<> onCloseBtn);
    ~EnergyLossWindow() override;

    void onMade() override;
    void onStageResize() override;
    // Once the baker is there.
    void showWhenLoaded();
    // Below this part.
    void placeAnim(const DisplayObject& above);
    void startAnim();
    void showBaker();

    Ref<DisplayObject> title = part("title");
    Ref<Clip> pers = part<Clip>("pers");
    Ref<Clip> anim = part<Clip>("anim");
    Ref<Clip> btnPlay = part<Clip>("btn_play");

private:
    std::string animName;
    int energy;
    Ref<ClipAnim> crackAnim;
};

}
