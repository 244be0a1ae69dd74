#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// The standings of the player's league, for one stay in the area of duels.
class PVPRightPanel : public Clip {
public:
    void toPVPArea();
    void hide();
    void beforeToArea();
    void onLoaderOut();
    void onTimer();
    void onUserUpdate();
    void onStageResize();
    Clip* getContent() const;
};

}
