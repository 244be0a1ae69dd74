#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class GameFieldController;

class GameContainer : public Sprite {
public:
    GameFieldController* getController() const;
    void onStageResize();
};

}
