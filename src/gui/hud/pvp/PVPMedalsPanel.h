#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// The player's medals, shown in the area of duels.
class PVPMedalsPanel : public Clip {
public:
    void show() { setVisible(true); }
    void hide() { setVisible(false); }
    void onUserUpdate();
    void onStageResize();

    Clip* getContent() const { return content.get(); }

protected:
    void onMade() override;

private:
    void showCounts();

    Ref<Clip> content;
};

}
