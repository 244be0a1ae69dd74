/*
 * Shows the prizes of all the adverts in one row with a button to watch the next. drawItems()
 * rebuilds the row from the offer's current step, both at the start and after each advert. The
 * step is read from the offer every time and no copy is kept here. A timer has the button redrawn
 * when it is outdated.
 */
#include "gui/windows/offers/offerAdWindow/OfferAdWindow.h"

#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "gui/windows/offers/PackView.h"
#include "gui/windows/offers/offerAdWindow/OfferAdButton.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/runtime/Timer.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOfferAd.h"

#include <algorithm>

namespace quenbrook {

void OfferAdWindow::of(UserOfferAd& offer, bool inQueue)
{
    make<OfferAdWindow>(offer)->show(inQueue);
}

OfferAdWindow::OfferAdWindow(UserOfferAd& offer)
    : OfferWindow("ad_for_prize_content_old", offer, 0.6), adverts(&offer)
{
}

OfferAdWindow::~OfferAdWindow() = default;

void OfferAdWindow::onMade()
{
    constexpr double BUTTON_SCALE = 1.6;
    OfferWindow::onMade();
    drawItems();
    Ref<DisplayObject> place = part("btn_place");
    button = getContent().addChild(make<OfferAdButton>(*adverts, Callback(this, &OfferAdWindow::onWatched)));
    button->setScale(BUTTON_SCALE);
    // The button's origin is its middle, so half its height is added to put its top edge at the
    // place's y.
    button->moveTo({row->x(), place->y() + button->height() / 2});
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER, Callback(this, [this] {
                                          if (button->isOutdated())
                                              button->draw();
                                      }));
}

void OfferAdWindow::drawItems()
{
    // Steps count from 1, their pictures from 0.
    const int taken = std::max(0, adverts->getCurrentStep() - 1);
    // The row has a separate symbol for each number of steps taken, so the old one is removed
    // whole.
    SpriteUtils::removeAllChilds(row.get());
    // At step 3 two prizes are taken, so "ad_prize_2" is used, and the loop fills "item_2" with
    // the prize of step 3.
    Ref<Clip> prizes = row->addChild($clip("ad_prize_" + std::to_string(taken)));
    for (int i = taken; i < adverts->getMax(); ++i) {
        const ItemCount* prize = adverts->getItemByStep(i + 1);
        const std::string name = "item_" + std::to_string(i);
        // Steps without a prize, and prizes the symbol has no slot for, are left out.
        if (prize && prizes->hasMember(name))
            PackView::showItem(prizes->need<Clip>(name), prize->getItem()->getIcon(1.25), prize->getCount());
    }
}

// Runs after an unrewarded advert too; the step is then the same and the redraw shows the same
// prizes.
void OfferAdWindow::onWatched()
{
    // With a maximum of 5, step 6 means that all are taken. The return comes before drawItems(),
    // which would otherwise look for a symbol with nothing left to win.
    if (adverts->getCurrentStep() > adverts->getMax())
        return hide();
    drawItems();
    button->draw();
}

}
