/*
 * Shows diamonds on a progress bar that is divided by step marks, with one row of rewards visible
 * at a time. The constructor settles stepToOpen before anything is drawn, and that value then
 * decides which icons are prizes, which row shows first and whether a claim is possible. onMade
 * fills the two maps by step, which select and animatePrize read later. On a claim, the marks up
 * to stepToOpen are ticked one after another.
 */
#include "gui/windows/offers/OfferDiamondsWindow.h"

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/hint/Hint.h"
#include "platform/tween/Play.h"
#include "staticData/items/Item.h"
#include "userData/offers/UserOfferDiamonds.h"

namespace quenbrook {

namespace {

// In the content's units.
constexpr double LAST_STEP_INSIDE = 10;
// Between two steps that are ticked, and until the last tick was seen.
constexpr double MARK_STEP = 0.2;
constexpr double MARK_TIME = 0.5;
constexpr double SEEN_TIME = 0.5;

}

void OfferDiamondsWindow::of(UserOfferDiamonds& offer, OnGetReward onGetReward, bool inQueue)
{
    make<OfferDiamondsWindow>(offer, std::move(onGetReward))->show(inQueue);
}

// findStepToOpen reads both progress and diamonds, so the base and that field must be initialised
// before stepToOpen. The order of the fields in the class takes care of it.
OfferDiamondsWindow::OfferDiamondsWindow(UserOfferDiamonds& offer, OnGetReward onGetReward)
    : OfferProgressWindow(
          "offer_diamonds_content", offer, std::move(onGetReward),
          {.count = offer.getDiamondsHave(), .gain = offer.getDelta(), .need = offer.getDiamondsNeed()}),
      diamonds(&offer),
      stepToOpen(findStepToOpen()),
      counter(offer.getCounter())
{
}

OfferDiamondsWindow::~OfferDiamondsWindow() = default;

// The step that the gain has reached, else one that waits from before.
int OfferDiamondsWindow::findStepToOpen() const
{
    // Takes the gain off again: with 120 diamonds of which 30 are new, the step is looked up for
    // 90.
    const int before = diamonds->getStepByDiamonds(progress.count - progress.gain);
    // If the last step was already the one before the gain, comparing steps need not show a
    // change, so canGetReward decides.
    const bool isLastWon = before == diamonds->getTotalSteps() && diamonds->canGetReward();
    const bool hasReachedOne = before != diamonds->getCurrentStep() || isLastWon;
    // A reached step that has no reward falls through to checkOldRewards as well.
    return hasReachedOne && diamonds->getReward(before) ? before : diamonds->checkOldRewards();
}

// Drawing

void OfferDiamondsWindow::onMade()
{
    OfferProgressWindow::onMade();
    part<Clip>("counter")->addChild(counter);
    addPicture("back", diamonds->folder() + "bg.png", 4.25);
    drawCharacter(diamonds->getId(), 2, 2);
    for (int step = 1; step <= diamonds->getTotalSteps(); ++step) {
        addDelimiter(step);
        if (diamonds->getReward(step))
            addRewards(step);
    }
    select(stepToOpen > 0 ? stepToOpen : diamonds->getCurrentStep());
}

void OfferDiamondsWindow::drawCount(const std::string& text)
{
    counter->need<ClipText>("txt_count").setShrinkingText(text);
}

void OfferDiamondsWindow::addDelimiter(int step)
{
    Ref<Clip> steps = part<Clip>("steps");
    Ref<Clip> delimiter = steps->addChild(diamonds->getDelimiter(step));
    delimiters[step] = delimiter;
    const Rectangle scale = part("progress")->getBounds(steps.get());
    // With 300 needed in all, a step at 75 stands at a quarter of the bar's width. A need of 0
    // gives 1 and avoids the division. The last mark ignores this and sits just inside the right
    // end.
    const double way = progress.need > 0 ? double(diamonds->getDiamondsNeedForStep(step)) / progress.need : 1;
    const bool isLast = step == diamonds->getTotalSteps();
    delimiter->moveTo(
        {isLast ? scale.right() - LAST_STEP_INSIDE : scale.x + scale.width * way, scale.center().y});

    // A step without a reward counts as paid, and gets the tick in place of the diamond.
    const bool isPaid = !diamonds->getReward(step);
    delimiter->need("selector.check").setVisible(isPaid);
    delimiter->need("selector.diamond_icon_prize").setVisible(!isPaid);
    // Leaves three cases: an unreached step is grey and locked, a reached one with a reward can be
    // selected, and a paid one does nothing on a click.
    if (!isReached(step))
        delimiter->need<ButtonClipOver>("selector").lock(Locked::GREY);
    else if (!isPaid)
        delimiter->setOnClickCallback(Callback(this, [this, step] { select(step); }));
}

bool OfferDiamondsWindow::isReached(int step) const
{
    const int current = diamonds->getCurrentStep();
    // The current step counts only when no step waits to be opened or its own reward can be taken.
    // Those below it count in any case.
    return step < current || (step == current && (stepToOpen == 0 || diamonds->canGetReward()));
}

void OfferDiamondsWindow::addRewards(int step)
{
    const ItemCounts& reward = *diamonds->getReward(step);
    const double scale = reward.size() > 3 ? 1 : 1.25, width = Item::ITEM_WIDTH * scale;
    Ref<Clip> row = part<Clip>("rewards")->addChild(make<Clip>());
    rewards[step] = row;
    // Centres the row on 0: three icons of width w stand at -w, 0 and w, as exchange hands out the
    // old x and stores the next.
    double x = -width * (static_cast<double>(reward.size()) - 1) / 2;
    for (const Ref<ItemCount>& prize : reward) {
        Ref<Clip> icon = row->addChild(prize->getItem()->getIcon(scale));
        icon->setX(std::exchange(x, x + width));
        // Only icons of the step to open become prizes of the base window; the others just explain
        // themselves in a hint.
        if (step == stepToOpen)
            addPrize(prize, icon);
        else
            Hint::headerTextHint(icon.get(), prize->getItem()->getName(), prize->getItem()->getDescription());
    }
}

void OfferDiamondsWindow::select(int step)
{
    for (auto& [number, delimiter] : delimiters)
        delimiter->need("selector.back").setVisible(number == step);
    // A step without a reward has no row, so selecting it leaves no rewards in view.
    for (auto& [number, row] : rewards)
        row->setVisible(number == step);
}

// Showing

void OfferDiamondsWindow::onProgressShown()
{
    // stepToOpen was worked out from the gain in the constructor, so clearing the offer's delta
    // now does not change it.
    diamonds->resetDelta();
}

// The server pays all steps below, too.
Promise<> OfferDiamondsWindow::animatePrize()
{
    // The player may have selected another step meanwhile.
    select(stepToOpen);
    std::vector<Promise<>> running{OfferProgressWindow::animatePrize()};
    double delay = 0;
    for (int step = 1; step <= stepToOpen; ++step) {
        // Ticked steps are skipped without using up a delay: if 1 is paid and 2 and 3 are not,
        // those start at 0 and 0.2 seconds.
        if (delimiters[step]->need("selector.check").visible())
            continue;
        running.push_back(markPaid(step, delay));
        delay += MARK_STEP;
    }
    return all(running);
}

// Swaps the diamond for the tick. The promise covers the delay, the fade and a pause to look at
// it: with a delay of 0.2, that is 0.2 + 0.5 + 0.5 = 1.2 seconds.
Promise<> OfferDiamondsWindow::markPaid(int step, double delay)
{
    Clip& selector = delimiters[step]->need<Clip>("selector");
    for (const char* faded : {"diamond_icon_prize", "back"})
        tween(&selector.need(faded), MARK_TIME).delay(delay).alpha(0).start();
    DisplayObject& check = selector.need("check");
    check.setVisible(true);
    check.setAlpha(0);
    Timeline marking;
    marking.append(tween(&check, MARK_TIME).alpha(1), delay).append(tween(SEEN_TIME));
    return play(this, marking);
}

}
