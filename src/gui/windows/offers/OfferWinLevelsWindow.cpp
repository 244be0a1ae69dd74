/*
 * Shows how many levels are won out of those needed, with one chest as the reward. The constructor
 * gives the numbers to OfferProgressWindow, onMade draws the picture, character and chest, and
 * onProgressShown opens the chest if the reward can be claimed.
 */
#include "gui/windows/offers/OfferWinLevelsWindow.h"

#include "gui/components/ClipLoader.h"
#include "gui/windows/offers/OfferChest.h"
#include "localization/Localization.h"
#include "userData/offers/UserOfferWinLevels.h"

namespace quenbrook {

void OfferWinLevelsWindow::of(UserOfferWinLevels& offer, OnGetReward onGetReward, bool inQueue)
{
    make<OfferWinLevelsWindow>(offer, std::move(onGetReward))->show(inQueue);
}

OfferWinLevelsWindow::OfferWinLevelsWindow(UserOfferWinLevels& offer, OnGetReward onGetReward)
    : OfferProgressWindow(
          "offer_win_levels_content", offer, std::move(onGetReward),
          {.count = offer.getLevelsWin(), .gain = offer.getDelta(), .need = offer.getLevelsNeed()}),
      wins(&offer)
{
}

OfferWinLevelsWindow::~OfferWinLevelsWindow() = default;

void OfferWinLevelsWindow::onMade()
{
    OfferProgressWindow::onMade();
    setText("txt_levels", $("levels"));
    addPicture("back", wins->folder() + "bg.png", 4.25);
    drawCharacter(wins->getId(), 2, 2);
    part("chest")->setTouchable(false);
    addChestShine("chest");
    chest = addChest("chest", 3, 2, wins->getReward());
}

void OfferWinLevelsWindow::onProgressShown()
{
    // The chest was made in onMade, so it exists by now.
    if (canClaim())
        chest->open();
    // The constructor has already read the gain, so clearing it here leaves this window's progress
    // as it is.
    wins->resetDelta();
}

}
