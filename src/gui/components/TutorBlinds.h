#pragma once

#include "platform/display/Quad.h"
#include "platform/display/Sprite.h"
#include "platform/tween/TweenHandle.h"

namespace quenbrook {

// The bars of a cut-scene, above everything else.
class TutorBlinds : public Sprite {
public:
    // Seconds.
    static constexpr double SLIDE_TIME = 0.5;

    void show(double time = SLIDE_TIME);
    // Then they leave the stage.
    void hide(double time = SLIDE_TIME, Callback<> callback = {});

    // Of each bar when it is in.
    static double getBlindHeight();

protected:
    void onMade() override;

private:
    void slideTo(double part, double time, Callback<> onComplete);
    void onStageResize();

    Ref<Quad> topBlind;
    Ref<Quad> bottomBlind;
    // How far they are in, from 0 to 1.
    double shownPart = 0;
    TweenHandle sliding;
};

}
