#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class BoostsPanel;
class GameFieldController;
class TargetsPanel;

class GameContainer : public Sprite {
public:
    GameFieldController* getController() const;
    TargetsPanel* getTargetsPanel() const;
    BoostsPanel* getBoostsPanel() const;
    void onStageResize();
};

}
