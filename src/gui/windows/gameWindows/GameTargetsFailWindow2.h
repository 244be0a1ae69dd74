#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class GameStats;
class PVPFoePlayer;
class UserMap;
class UserMonster;

class GameTargetsFailWindow2 : public CommonWindow {
public:
    static void of(UserMap* userMap, UserMonster* userMonster, GameStats& stats, bool timers,
                   bool wasSocialRequest, Callback<> onPlay, Callback<> onClose);
    static void ofPVP(int myScore, int foeScore, PVPFoePlayer& foe, GameStats& stats, Callback<> onPlay,
                      Callback<> onClose);
};

}
