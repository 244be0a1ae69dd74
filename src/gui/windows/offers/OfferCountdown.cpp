/*
 * Refreshes an offer's remaining time in a text on each tick of the game timer, and hides the
 * window once no time is left or the offer was removed. The first refresh runs straight from
 * onMade, without waiting for a tick. stop disposes the whole object.
 */
#include "gui/windows/offers/OfferCountdown.h"

#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "gui/components/CommonWindow.h"
#include "otherutils/EventController.h"
#include "otherutils/TextFormating.h"
#include "platform/runtime/Timer.h"
#include "userData/offers/UserOffer.h"

namespace quenbrook {

OfferCountdown::OfferCountdown(CommonWindow& window, UserOffer& offer, Ref<ClipText> time, bool inWords)
    : window(window), offer(&offer), time(std::move(time)), inWords(inWords)
{
}

OfferCountdown::~OfferCountdown() = default;

void OfferCountdown::onMade()
{
    // Days to seconds in words are long, and smaller letters read better than two lines.
    if (time)
        time->setWordWrap(false);
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &OfferCountdown::onTick));
    onTick();
}

void OfferCountdown::stop()
{
    dispose();
}

void OfferCountdown::onTick()
{
    const int left = offer->getTimeLeft();
    if (time) {
        time->setVisible(left != TextFormating::ENDLESS);
        time->setShrinkingText(inWords ? TextFormating::getCharNumericTime(left)
                                       : TextFormating::getNumericTime(left));
    }
    // Runs without a text too, so a window that shows no clock still closes. The disposed check
    // keeps a late tick from hiding a window that is already gone.
    if ((left == 0 || offer->isRemoved()) && !window.isDisposed())
        window.hide();
}

}
