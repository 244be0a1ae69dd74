#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ButtonClipOver;
class ClipAnim;
class Value;

// What the bottom bar holds in the area of duels: the way back to the map, the next duel with its price, an
// advert for duel coins.
class PVPBottomButtons : public Clip {
public:
    // The play button stands on the middle of the bar's background.
    explicit PVPBottomButtons(DisplayObject& back);

    void toArea();
    void toPVPArea();
    void updateTexts();
    // The advert is offered to those who can't pay the next duel.
    void updateAdvert();
    void onStageResize();

protected:
    ~PVPBottomButtons() override;

    void onMade() override;

private:
    void onBack();
    void onPlay();
    void onAdvert();
    void onAdvertReply(const Value& reply);
    void setResultsShown(bool value);

    DisplayObject* back;
    Ref<ButtonClipOver> backButton;
    Ref<ButtonClipOver> playButton;
    Ref<ButtonClipOver> advertButton;
    // While the league's results wait.
    Ref<ClipAnim> glow;
    TweenHandle fading;
};

}
