/*
 * Shows the advert prizes as a carousel of cards, with a progress bar, a count and a button to
 * watch the next one. onMade builds the steps, the cards and the button, and onStageResize fits
 * them to the screen. A rewarded advert raises currentStep, after which showStep() changes the
 * cards and the bar grows; the count and the button follow once it has stopped. currentStep is the
 * window's own copy, counts from 1 and passes the maximum by one when all steps are taken.
 */
#include "gui/windows/offers/offerAdWindow/OfferAdWindow2.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/hint/Hint.h"
#include "gui/hud/Upright.h"
#include "gui/windows/offers/OfferCountdown.h"
#include "gui/windows/offers/offerAdWindow/OfferAdButton.h"
#include "otherutils/EventController.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/Play.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"
#include "userData/offers/UserOfferAd.h"

#include <algorithm>

namespace quenbrook {

namespace {

// In the content's units.
constexpr double FULL_BAR = 540;
constexpr double WIDEST_TEXT = 1700;
constexpr double BESIDE_TEXT = 200;
constexpr double BELOW_TEXT = 50;
constexpr double CARDS_HEIGHT = 600;
// Of the one in the middle, with some air.
constexpr double CARD_HEIGHT = 580;
constexpr double BELOW_CARDS = 160;
constexpr double BUTTON_SCALE = 2.5;
// Beside the carousel; the wide one has smaller cards.
constexpr double NARROW = -100;
constexpr double WIDE = 100;

// The height of the cards stays the same for both paddings, so a change of padding affects just
// the width that fitCards() scales to the screen.
Carousel::Shape shapeWith(double padding)
{
    return {.cardWidth = OfferAdItem::WIDTH,
            .height = CARDS_HEIGHT,
            .neighbours = 3,
            .paddingX = padding,
            .paddingTop = CARDS_HEIGHT / 2,
            .scaleStep = 0.25,
            .leastScale = 0.75,
            .shift = {100, 0},
            .isShiftScaled = true};
}

}

void OfferAdWindow2::of(UserOfferAd& offer, bool inQueue)
{
    make<OfferAdWindow2>(offer)->show(inQueue);
}

// The step is held to at least 1, so an offer still at step 0 starts with its first card and
// nothing taken.
OfferAdWindow2::OfferAdWindow2(UserOfferAd& offer)
    : ShadeWindow($clip("ad_for_prize_content_new"), {.needButtons = true, .needShowAnim = true}),
      offer(&offer),
      currentStep(std::max(1, offer.getCurrentStep()))
{
}

OfferAdWindow2::~OfferAdWindow2() = default;

Ref<ServerLogsParams> OfferAdWindow2::getLogParams() const
{
    return Ref(ShadeWindow::getLogParams()->addUserOffer(offer->getId()));
}

void OfferAdWindow2::onMade()
{
    part<ClipText>("title.title")->setShrinkingText(offer->getName());
    part<ClipText>("txt_desc")->setShrinkingText(offer->getDescription());
    // Each step is kept even without a prize, so that step n is found at index n - 1 and on page n
    // - 1.
    for (int step = 1; step <= offer->getMax(); ++step)
        steps.push_back(make<OfferAdStep>(step, offer->getItemByStep(step)));
    carousel = part<Clip>("list")->addChild(make<Carousel>(
        shapeWith(NARROW), [this]() -> Ref<ItemRenderer> { return make<OfferAdItem>(*this); }));
    // The same step objects are used later by cardOf() to find their cards.
    carousel->setCards(steps);
    // Turning pages and swiping both scroll, so the arrows are updated here and not in the
    // navigation methods.
    EventController::addEventListener(carousel.get(), ScrollContainer::SCROLL,
                                      Callback(this, &OfferAdWindow2::updateArrows));
    button =
        part<Clip>("btn")->addChild(make<OfferAdButton>(*offer, Callback(this, &OfferAdWindow2::onWatched)));
    button->setScale(BUTTON_SCALE);
    drawLastPrize();
    // The current step is not taken yet: at step 3 the bar stands for 2.
    drawProgress(currentStep - 1);
    drawCount();
    // onStageResize() works with the carousel and the button, so both are made ahead of the base
    // call.
    ShadeWindow::onMade();
    putSideShadesBelow(*part("list"));
    showShades();
    countdown = make<OfferCountdown>(*this, *offer);
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &OfferAdWindow2::onTick));
}

void OfferAdWindow2::drawLastPrize()
{
    Ref<Clip> holder = part<Clip>("progress_bar.prize");
    const ItemCount* prize = offer->getLastPrize();
    // Without a last prize the holder on the bar is hidden and gets neither icon nor hint.
    holder->setVisible(prize != nullptr);
    if (!prize)
        return;
    const Item& item = *prize->getItem();
    holder->addChild(item.getIcon(1.5));
    Hint::headerTextHint(holder.get(), item.getName(), item.getDescription());
}

// Takes a double because the animation passes values between two steps. With 2 of 5 taken the bar
// is 540 * 2 / 5 = 216 wide, or leastWidth if that is more. A maximum of 0 is counted as 1 to
// avoid dividing by zero.
void OfferAdWindow2::drawProgress(double taken)
{
    bar->setVisible(taken > 0);
    if (bar->visible())
        bar->setWidth(std::max(leastWidth, FULL_BAR * taken / std::max(1, offer->getMax())));
}

void OfferAdWindow2::drawCount()
{
    // At step 3 of 5 this reads "2/5".
    part<ClipText>("progress_bar.text")
        ->setShrinkingText(std::to_string(currentStep - 1) + "/" + std::to_string(offer->getMax()));
}

void OfferAdWindow2::onTick()
{
    // The timer comes often, so nothing is redrawn or sent unless the adverts have come or gone.
    if (!button->isOutdated())
        return;
    // Drawing also records the new state, so the event below goes out once for each change and not
    // on every tick.
    button->draw();
    Game::getInstance()->dispatchEventWith(UserDataEvent::UPDATE_OFFERS);
}

// Layout

void OfferAdWindow2::onStageResize()
{
    const Point area = contentArea();
    Ref<DisplayObject> description = part("txt_desc");
    // On an area 1500 wide the text gets 1300; from 1900 on it stays at 1700.
    description->setWidth(std::min(WIDEST_TEXT, area.x - BESIDE_TEXT));
    // The text has its width before the base class lays out the window, and the bar is placed
    // afterwards from the text's position and height.
    ShadeWindow::onStageResize();
    progressBar->moveTo(
        {(area.x - progressBar->width()) / 2, description->y() + description->height() + BELOW_TEXT});
    part("btn")->moveTo({area.x / 2, area.y - BELOW_CARDS});
    // Comes last, as it measures the room between the bar and the button placed above.
    fitCards();
}

// They span the screen, between the bar and the button.
void OfferAdWindow2::fitCards()
{
    const Point area = contentArea();
    // The bar's lower edge, with its offset inside the progress bar clip.
    const double top = progressBar->y() + bar->y() + bar->height();
    // The button's origin is its middle, so half its height leads to its upper edge.
    const double bottom = part("btn")->y() - button->height() / 2;
    // Not a mere test: it sets the shape and the scale of the carousel, and the last call decides
    // what stays.
    auto fit = [&](double padding) {
        carousel->setShape(shapeWith(padding));
        carousel->setScale(area.x / carousel->getShape().width() * carouselZoom());
        // At a scale of 0.5 a card needs 290 units of height.
        return CARD_HEIGHT * carousel->scale() <= bottom - top;
    };
    // The larger cards are tried first. If they are too tall the wide padding is taken, and its
    // result is not tested again.
    if (!fit(NARROW))
        fit(WIDE);
    const double middle = (top + bottom) / 2;
    // Centred by the scaled size: at a scale of 0.5 the list begins 150 above the middle.
    part("list")->moveTo({(area.x - carousel->getShape().width() * carousel->scale()) / 2,
                          middle - CARDS_HEIGHT * carousel->scale() / 2});
    // Pages count from 0 and steps from 1. When all 5 steps are taken currentStep is 6, and the
    // cap keeps the last card, page 4, in view.
    carousel->scrollToPage(std::min(currentStep, offer->getMax()) - 1, 0, 0);

    buttonLeft->moveTo({buttonLeft->width(), middle});
    buttonRight->moveTo({area.x - buttonRight->width(), middle});
    // Needed here as well, since the shape and the page may just have changed.
    updateArrows();
}

// Phones are swiped.
void OfferAdWindow2::updateArrows()
{
    const int page = carousel->horizontalPageIndex();
    buttonLeft->setVisible(!BUILD_MOBILE && page > 0);
    // Of five pages the last is 4, and 4 + 1 < 5 is false, so the right arrow goes there.
    buttonRight->setVisible(!BUILD_MOBILE && page + 1 < carousel->horizontalPageCount());
}

void OfferAdWindow2::onNaviLeft()
{
    carousel->turnPage(-1);
}

void OfferAdWindow2::onNaviRight()
{
    carousel->turnPage(1);
}

// A step is taken

void OfferAdWindow2::onWatched(bool isRewarded)
{
    // The step stays, but the button is drawn again because the adverts may have changed in the
    // meantime.
    if (!isRewarded)
        return button->draw();
    // Raised before showStep() and the animation, which both count from the new step.
    ++currentStep;
    showStep();
    // Going from step 3 to 4, currentStep is 4 here and the bar grows from 2 to 3.
    play(this, tween(0.5)
                   .from(currentStep - 2)
                   .to(currentStep - 1)
                   .onUpdate(Callback(this, &OfferAdWindow2::drawProgress)))
        .then(Callback(this, [this] {
            // The text waits for the bar to arrive, and the window closes after the last step just
            // when its bar is full.
            drawCount();
            if (currentStep > offer->getMax())
                hide();
            else
                button->draw();
        }));
}

void OfferAdWindow2::showStep()
{
    // After the last step there is no next card to light or to scroll to.
    if (currentStep > offer->getMax())
        return;
    // currentStep is at least 2 here, having been raised from 1 or more, so the former step has a
    // valid index.
    OfferAdItem* former = cardOf(currentStep - 1);
    OfferAdItem* next = cardOf(currentStep);
    // The former card fades just if the next one exists too, while the next is lit without regard
    // to the former.
    if (former && next)
        former->hideCircle();
    if (next)
        next->showCircle();
    carousel->scrollToPage(currentStep - 1, 0);
}

// step must lie between 1 and the number of steps, as the index is not checked. The result may be
// null, so callers test it before use.
OfferAdItem* OfferAdWindow2::cardOf(int step)
{
    return dynamic_cast<OfferAdItem*>(carousel->getCardOf(*steps[static_cast<size_t>(step) - 1]));
}

}
