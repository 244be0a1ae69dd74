#include "game/pvp/PVPReward.h"

#include "core/Game.h"
#include "core/TouchLock.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/pvp/PVPChestWindow.h"
#include "gui/windows/pvp/PVPRowWinWindow.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/leagues/PVPLeague.h"
#include "userData/UserData.h"
#include "userData/items/UserItems.h"
#include "userData/pvp/UserPVPData.h"

namespace quenbrook {

namespace {

// While the figure walks on. Seconds.
constexpr double WALK = 2;

ItemCounts itemsIn(const Value& reply)
{
    ItemCounts inChest = UserItems::getDroppedItemsForWindowFromServer(reply, "PVPChestWindow");
    return inChest.empty() ? UserItems::getDroppedItemsFromServer(reply) : inChest;
}

void openChest(const ItemCounts& items)
{
    Game::getUser()->setDispatchUpdate(true);
    PVPChestWindow::of(items)->setOnCloseCallback(Callback([] { UserData::checkLevelUps(); }));
}

void dropAll(const ItemCounts& items)
{
    Game::getMainContainer()->getDropContainer()->dropItems(items);
    Game::getUser()->setDispatchUpdate(true);
    UserData::checkLevelUps();
}

}

PVPReward::PVPReward(int stepBefore, const Value& reply) : stepBefore(stepBefore), items(itemsIn(reply)) {}

void PVPReward::present() const
{
    const UserPVPData& pvp = *Game::getUser()->getPVP();
    const int stepWon = pvp.getCurrentStep() - 1;
    const bool isSeriesWon = stepWon == 0 && stepBefore == pvp.getLeague()->getSteps();
    if (isSeriesWon)
        PVPRowWinWindow::of(Callback([reward = *this, stepWon] { reward.give(stepWon); }));
    else
        give(stepWon);
}

void PVPReward::give(int stepWon) const
{
    // It lands on whatever screen the player has gone to meanwhile.
    UserData* user = Game::getUser();
    if (!user->getPVP()->isChestReward(stepWon))
        return void(after(WALK, Callback(user, [items = items] { dropAll(items); })));
    after(WALK, Callback(user, [items = items, lock = Game::touchLock()]() mutable {
              lock.release();
              openChest(items);
          }));
}

}
