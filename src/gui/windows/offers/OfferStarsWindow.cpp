/*
 * Shows a row of chests that open as stars are collected. The constructor compares the score
 * before the gain with the present one to find the chest to open, and `onMade` draws the earlier
 * chests already open. `onShow` lets the bar fill and the side panel slide in; when the bar
 * stands, `onProgressShown` opens the chest and resets the gain.
 */
#include "gui/windows/offers/OfferStarsWindow.h"

#include "gui/components/ClipLoader.h"
#include "gui/windows/offers/OfferChest.h"
#include "platform/tween/Tween.h"
#include "userData/offers/UserOfferStars.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

constexpr int LAST_CHEST = UserOfferStars::CHEST_COUNT - 1;
constexpr double PANEL_FROM_RIGHT = 620;

std::string arrowOf(int chest)
{
    return "progress.arrow_" + std::to_string(chest);
}

}

void OfferStarsWindow::of(UserOfferStars& offer, OnGetReward onGetReward, bool inQueue)
{
    make<OfferStarsWindow>(offer, std::move(onGetReward))->show(inQueue);
}

OfferStarsWindow::OfferStarsWindow(UserOfferStars& offer, OnGetReward onGetReward)
    : OfferProgressWindow("offer_stars_content", offer, std::move(onGetReward),
                          {.count = offer.getStarsCount(),
                           .gain = offer.getDelta(),
                           .need = offer.getStarsNeed(),
                           .width = 660}),
      stars(&offer),
      toOpen(findChestToOpen())
{
}

OfferStarsWindow::~OfferStarsWindow() = default;

// Answers the chest that the gain has completed, or -1. If the old score belonged to chest 1 and
// the current chest is 2, it is 1. No chest follows the last one, so there a waiting reward tells
// that it is won. It reads `progress` and `stars`, which must be set before.
int OfferStarsWindow::findChestToOpen() const
{
    const int before = stars->getChestByScore(progress.count - progress.gain);
    const bool isLastWon = before == LAST_CHEST && stars->canGetReward();
    return before != stars->getCurrentChest() || isLastWon ? before : -1;
}

void OfferStarsWindow::onMade()
{
    OfferProgressWindow::onMade();
    addPicture("back", stars->folder() + "bg.png", 4.25);
    addPicture("table", stars->folder() + "table.png", 4.05);
    drawCharacter(stars->getId(), 1.5, 1.5);
    Ref<Clip> card = drawModePanel("right_panel", "poltergeist_mode", MathExt::getRandom(11, 14));
    card->setX(card->width() / 2);
    drawChests();
}

void OfferStarsWindow::drawChests()
{
    // Chests before this one are drawn open. If chest 1 is about to open, chest 0 stands open and
    // 1 stays shut until the bar has filled.
    const int opened = toOpen >= 0 ? toOpen : stars->getCurrentChest();
    for (int chest = 0; chest <= LAST_CHEST; ++chest) {
        const std::string holder = "chest_" + std::to_string(chest);
        if (chest == LAST_CHEST)
            addChestShine(holder);
        const double scale = chest == LAST_CHEST ? 1.75 : 1.5;
        // Chests count from 0 here and in the parts' names, but from 1 in `addChest`: "chest_0"
        // holds chest 1.
        chests.push_back(addChest(holder, chest + 1, scale, stars->getReward(chest)));
        if (chest >= opened)
            continue;
        chests.back()->showOpened();
        part(arrowOf(chest))->setVisible(false);
    }
}

void OfferStarsWindow::onShow()
{
    OfferProgressWindow::onShow();
    // Starts 620 to the right of the panel's place.
    slideIn("right_panel", part("right_panel")->x() + PANEL_FROM_RIGHT);
}

void OfferStarsWindow::onProgressShown()
{
    // The chests were made in `onMade`, so this is ready even when a gain of 0 brings the call at
    // once.
    if (toOpen >= 0) {
        tween(part(arrowOf(toOpen)), 0.5).alpha(0).start();
        chests[toOpen]->open();
    }
    // Reset only now, so that the gain counts as unseen until the bar has shown it.
    stars->resetDelta();
}

}
