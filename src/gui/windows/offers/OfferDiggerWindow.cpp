/*
 * Draws a row of chests above a win counter and opens one chest for each win. onMade builds the
 * chests and opens those won earlier; onShow then opens the rest, so a new win is seen to open its
 * chest.
 */
#include "gui/windows/offers/OfferDiggerWindow.h"

#include "gui/components/ClipLoader.h"
#include "gui/windows/offers/OfferChest.h"
#include "userData/offers/UserOfferDigger.h"

#include <algorithm>

namespace quenbrook {

void OfferDiggerWindow::of(UserOfferDigger& offer, OnGetReward onGetReward, bool inQueue, bool needAnim)
{
    make<OfferDiggerWindow>(offer, std::move(onGetReward), needAnim)->show(inQueue);
}

// The gain is at most 1: with 3 wins and needAnim the bar starts from 2, and with no wins it stays
// 0, so the earlier count is not negative.
OfferDiggerWindow::OfferDiggerWindow(UserOfferDigger& offer, OnGetReward onGetReward, bool needAnim)
    : OfferProgressWindow("offer_digger_content", offer, std::move(onGetReward),
                          {.count = offer.getWinCount(),
                           .gain = needAnim ? std::min(1, offer.getWinCount()) : 0,
                           .need = offer.getWinNeed()}),
      digger(&offer)
{
}

OfferDiggerWindow::~OfferDiggerWindow() = default;

void OfferDiggerWindow::onMade()
{
    OfferProgressWindow::onMade();
    // The sign of the id plays no part in choosing the picture.
    const int character = std::abs(digger->getPersId());
    drawCharacter(UserOfferDigger::BASE_ID + character, character == 0 ? 2 : 1.65, 2);
    for (int chest = 0; chest < UserOfferDigger::CHESTS; ++chest) {
        const bool isLast = chest == UserOfferDigger::CHESTS - 1;
        const std::string holder = "chest_" + std::to_string(chest);
        if (isLast)
            addChestShine(holder);
        chests.push_back(addChest(holder, chest + 1, isLast ? 1.75 : 1.5, digger->getReward(chest)));
    }
    openChests(progress.count - progress.gain);
}

void OfferDiggerWindow::onShow()
{
    OfferProgressWindow::onShow();
    openChests(progress.count);
}

void OfferDiggerWindow::openChests(int winCount)
{
    // Needs the chests that onMade made. The upper limit keeps a win count above CHESTS within the
    // vector.
    for (int chest = 0; chest < std::min(winCount, UserOfferDigger::CHESTS); ++chest)
        chests[chest]->open();
}

}
