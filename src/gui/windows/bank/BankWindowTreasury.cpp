#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "gui/components/Carousel.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/bank/BankChestItemClip.h"
#include "gui/windows/bank/BankWindow.h"
#include "social/Queries.h"
#include "userData/UserData.h"
#include "userData/drops/DelayDrop.h"
#include "userData/items/UserItems.h"
#include "userData/offers/UserOfferTreasury.h"

// The daily chests of the bank.

namespace quenbrook {

std::vector<BankChestItemClip*> BankWindow::getChests()
{
    std::vector<BankChestItemClip*> chests;
    for (ItemRenderer* card : list->getRenderers())
        chests.push_back(static_cast<BankChestItemClip*>(card));
    return chests;
}

// Nobody goes past a chest that is due, unless the server won't give it.
bool BankWindow::isChestDue() const
{
    return list && curTab == TAB_TREASURY && treasury && treasury->canOpenChest() && !hasChestFailed;
}

void BankWindow::onBtnClose()
{
    if (isChestDue())
        openDueChest();
    else
        ShadeWindow::onBtnClose();
}

void BankWindow::openDueChest()
{
    opening = Game::touchLock();
    isChestAsked = true;
    list->scrollToPage(treasury->getCurrentDay() - 1, 0);
    if (!list->isScrolling())
        openAskedChest();
}

void BankWindow::openAskedChest()
{
    if (!std::exchange(isChestAsked, false))
        return;
    opening.release();
    for (BankChestItemClip* chest : getChests())
        if (chest->getDay() == treasury->getCurrentDay())
            return chest->onOpen();
}

void BankWindow::onChestOpen(Promise<> animation)
{
    isTreasuryTimerStopped = true;
    opening = Game::touchLock();
    Game::getSoundController()->playChestOpen();
    Queries::getOfferChest(treasury->getId(), 1, "", Callback(this, [this, animation](const Value& reply) {
                               animation.then(Callback(this, [this, reply] { onChestReply(reply); }));
                           }));
}

void BankWindow::onChestReply(const Value& reply)
{
    opening.release();
    hasChestFailed = reply["error"].isSet();
    if (hasChestFailed)
        return goOnWithChests();
    Game::getSoundController()->playCollectionMain();
    Game::getSoundController()->playGiftLanding();
    UserData& user = *Game::getUser();
    const bool isHeld = user.getDelayDropHelper()->getDropForWindow(getWindowNameForReward());
    user.checkDrop(getWindowNameForReward());
    Game::getMainContainer()->getDropContainer()->dropFromServer(reply, false);
    if (!isHeld && UserItems::getDroppedItemsFromServer(reply).empty())
        goOnWithChests();
}

void BankWindow::goOnWithChests()
{
    // What lands meanwhile may come from elsewhere.
    if (opening.isHeld() || !std::exchange(isTreasuryTimerStopped, false) || curTab != TAB_TREASURY)
        return;
    list->data()->refresh();
    list->scrollToPage(treasury->getCurrentDay() - 1, 0);
}

}
