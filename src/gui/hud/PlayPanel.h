#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ButtonClipOver;

// The big play button of the map. It leads to the first quest of the column.
class PlayPanel : public Clip {
public:
    PlayPanel();

    void show() { setVisible(true); }
    void hide() { setVisible(false); }

    void lockButton();
    void unlockButton();
    ButtonClipOver& getButton() const { return *button; }

protected:
    ~PlayPanel() override;

    void onMade() override;

private:
    void onClick();
    void onStageResize();

    Ref<ButtonClipOver> button;
};

}
