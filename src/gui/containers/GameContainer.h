#pragma once

#include "platform/display/Sprite.h"

namespace quenbrook {

class BoostsPanel;
class GameFieldController;
class TargetsPanel;
class UserMap;
class UserMonster;

class GameContainer : public Sprite {
public:
    GameFieldController* getController() const;
    TargetsPanel* getTargetsPanel() const;
    BoostsPanel* getBoostsPanel() const;
    bool isPVP() const;
    // Where the level was started, or none.
    UserMap* getUserMap() const;
    // Whom the level is played for, or none.
    UserMonster* getUserMonster() const;
    void onStageResize();
};

}
