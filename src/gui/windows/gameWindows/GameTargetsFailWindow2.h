#pragma once

#include "gui/components/CommonWindow.h"

namespace quenbrook {

class GameStats;
class Item;
class PVPFoePlayer;
class UserMap;
class UserMonster;

class GameTargetsFailWindow2 : public CommonWindow {
public:
    static void of(UserMap* userMap, UserMonster* userMonster, GameStats& stats, bool timers,
                   bool wasSocialRequest, Callback<Item&, int> onPlay, Callback<> onClose);
    static void ofPVP(int myScore, int foeScore, PVPFoePlayer& foe, GameStats& stats,
                      Callback<Item&, int> onPlay, Callback<> onClose);

    // While a level waits for moves, or none.
    static GameTargetsFailWindow2* getInstance();
    // Goes on with bought moves or time.
    void onBuyItem(Item& item);
};

}
