#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ClipAnim;

// The gems and the way to the bank, in the upper right corner.
class HudMoneyPanel : public Clip {
public:
    HudMoneyPanel();

    void show();
    // After a moment, when the screen below has changed.
    void hide();

    Clip* getContent() const { return content.get(); }

protected:
    ~HudMoneyPanel() override;

    void onMade() override;

private:
    void onBank();
    void updateMoney();
    void updateAlarm();
    void onStageResize();

    Ref<Clip> content;
    // Rings while a chest of the treasury can be opened.
    Ref<ClipAnim> alarm;
    TweenHandle counting;
    TweenHandle hiding;
};

}
