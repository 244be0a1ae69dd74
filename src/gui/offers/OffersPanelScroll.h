#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/tween/TweenHandle.h"

namespace quenbrook {

class ButtonClipOver;
class List;
class UserOffer;

// The column of offers at the map's right edge. Arrows page through it where it is longer than the screen.
class OffersPanelScroll : public Clip {
public:
    OffersPanelScroll();
    ~OffersPanelScroll() override;

    void show();
    void hide();
    void redrawList();
    void onStageResize();

    // Wholly in view.
    bool isVisible(const UserOffer& offer) const;

protected:
    void onMade() override;

private:
    Ref<ButtonClipOver> addArrow(double degrees, int pages);
    void updateArrows();
    void slide(double to);
    void place();

    Ref<List> list;
    Ref<ButtonClipOver> btnNaviUp;
    Ref<ButtonClipOver> btnNaviDown;
    bool isShown = true;
    // From 0, hidden, to 1.
    double shown = 0;
    TweenHandle sliding;
};

}
