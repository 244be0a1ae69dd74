#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class GameStats;
class UserMap;
class UserMonster;

class GameLoseWindow2 : public CommonWindow {
public:
    static void of(UserMap* userMap, UserMonster* userMonster, GameStats& stats, bool onTimers,
                   Callback<> onClose, Callback<> onPlay);
};

}
