/*
 * Fills a progress bar from what the player has already seen up to the present count. `onMade`
 * draws the old state, `onShow` animates the gain, and `onProgressShown` lets derived windows go
 * on once the bar stands.
 */
#include "gui/windows/offers/OfferProgressWindow.h"

#include "platform/tween/Play.h"

#include <algorithm>

namespace quenbrook {

OfferProgressWindow::OfferProgressWindow(const std::string& symbol, UserOffer& offer, OnGetReward onGetReward,
                                         Progress progress)
    : OfferPrizeWindow(symbol, offer, std::move(onGetReward)), progress(progress)
{
}

void OfferProgressWindow::onMade()
{
    OfferPrizeWindow::onMade();
    drawProgress(progress.count - progress.gain);
}

void OfferProgressWindow::onShow()
{
    // Nothing to animate, but derived windows still get their call.
    if (progress.gain == 0)
        return onProgressShown();
    play(this, tween(0.5)
                   .from(progress.count - progress.gain)
                   .to(progress.count)
                   .onUpdate(Callback(this, &OfferProgressWindow::drawProgress)))
        .then(Callback(this, &OfferProgressWindow::onProgressShown));
}

void OfferProgressWindow::drawProgress(double count)
{
    // With 30 of 40 and a gain of 10, the bar grows from 0.5 to 0.75 of its width. A count of 50
    // stays at 1, though the text says "50/40"; a need of 0 leaves it at 0.
    const double part = progress.need > 0 ? std::min(1.0, count / progress.need) : 0;
    setBar(*bar, leastWidth, progress.width * part);
    drawCount(std::to_string(static_cast<int>(count)) + "/" + std::to_string(progress.need));
}

void OfferProgressWindow::drawCount(const std::string& text)
{
    if (getContent().hasMember("txt_progress"))
        setText("txt_progress", text);
}

}
