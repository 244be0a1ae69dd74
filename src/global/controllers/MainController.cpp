#include "global/controllers/MainController.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MainController::toMap(UserMap&, MapMode*, UserQuestTask*, EntryOptions options)
{
    notBuiltYet("MainController.toMap", options.onStartShow);
}

void MainController::monsterInfo(UserMonster&, UserQuestTask*, EntryOptions options)
{
    notBuiltYet("MainController.monsterInfo", options.onStartShow);
}

void MainController::startGame(UserMap*, UserMonster*, const std::vector<Item*>&, Item*, int)
{
    notBuiltYet("MainController.startGame");
}

void MainController::onGameExit()
{
    notBuiltYet("MainController.onGameExit");
}

bool MainController::isPlayingGame() const
{
    notBuiltYet("MainController.isPlayingGame");
    return false;
}

void MainController::testWin(bool)
{
    notBuiltYet("MainController.testWin");
}

void MainController::testLose()
{
    notBuiltYet("MainController.testLose");
}

void MainController::onPortalClick()
{
    notBuiltYet("MainController.onPortalClick");
}

void MainController::kickPhenomen(UserMap&, Callback<Callback<>>)
{
    notBuiltYet("MainController.kickPhenomen");
}

void MainController::unlockMapForItem(UserMap&, int, Callback<> onMapUnlock)
{
    notBuiltYet("MainController.unlockMapForItem", onMapUnlock);
}

void MainController::unlockMapForMoney(UserMap&, Callback<> onMapUnlock)
{
    notBuiltYet("MainController.unlockMapForMoney", onMapUnlock);
}

void MainController::showChooseAreaWindow()
{
    notBuiltYet("MainController.showChooseAreaWindow");
}

void MainController::showCommunityModeChooseWindow()
{
    notBuiltYet("MainController.showCommunityModeChooseWindow");
}

void MainController::showBoostAddWindowOffer(Item&, Callback<>, Callback<> onClose)
{
    notBuiltYet("MainController.showBoostAddWindowOffer", onClose);
}

void MainController::showGameTargetsFailWindow(UserMap*, UserMonster*, GameStats&, bool, bool, Callback<>,
                                               Callback<> onClose)
{
    notBuiltYet("MainController.showGameTargetsFailWindow", onClose);
}

void MainController::showGameTargetsFailWindowOFPVP(int, int, PVPFoePlayer&, GameStats&, Callback<>,
                                                    Callback<> onClose)
{
    notBuiltYet("MainController.showGameTargetsFailWindowOFPVP", onClose);
}

void MainController::showGameWinWindow(UserMap&, GameStats&, const Value&, Callback<> playCallback)
{
    notBuiltYet("MainController.showGameWinWindow", playCallback);
}

void MainController::showMonsterOutWindow(Monster&, const std::vector<Ref<ItemCount>>&, const Value&)
{
    notBuiltYet("MainController.showMonsterOutWindow");
}

}
