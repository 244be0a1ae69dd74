#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void GameTargetsFailWindow2::of(UserMap* userMap, UserMonster* userMonster, GameStats& stats, bool timers,
                                bool wasSocialRequest, Callback<Item&, int> onPlay, Callback<> onClose)
{
    notBuiltYet("GameTargetsFailWindow2.of", onClose);
}

void GameTargetsFailWindow2::ofPVP(int myScore, int foeScore, PVPFoePlayer& foe, GameStats& stats,
                                   Callback<Item&, int> onPlay, Callback<> onClose)
{
    notBuiltYet("GameTargetsFailWindow2.ofPVP", onClose);
}

GameTargetsFailWindow2* GameTargetsFailWindow2::getInstance()
{
    notBuiltYet("GameTargetsFailWindow2.instance");
    return nullptr;
}

void GameTargetsFailWindow2::onBuyItem(Item&)
{
    notBuiltYet("GameTargetsFailWindow2.onBuyItem");
}

}
