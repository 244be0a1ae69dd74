#pragma once

#include "gui/windows/gameWindows/CommonRibbon.h"

namespace quenbrook {

class GameFieldController;
class Level;

// Opens a level: what is to be gathered, and how hard that is. In a duel it tells the way of the fight.
class GameStartRibbon : public CommonRibbon {
public:
    static Ref<GameStartRibbon> of(Level& level, GameFieldController& controller, Callback<> onClose);

    GameStartRibbon(Level& level, GameFieldController& controller, Callback<> onClose);
    ~GameStartRibbon() override;

protected:
    void onMade() override;
    double getDelay() const override;

private:
    void tellFight();
    void showTargets();
    void showDifficulty();

    Ref<Level> level;
    Ref<GameFieldController> controller;
    Ref<Clip> targetsMovie;
};

}
