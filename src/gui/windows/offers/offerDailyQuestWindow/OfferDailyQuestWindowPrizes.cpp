/*
 * Claims what is due and plays the steps that show it. onShow sends the claims for tasks at once,
 * then runs a chain of promises: rows in, ticks, prizes thrown, the day's prize, the week's prize,
 * and the end. Task replies collect in `paid` until dropPrizes takes them. A refused day or week
 * claim rejects the chain, skips the later steps and ends in onRefused, which makes the window
 * usable again.
 */
#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/AMF.h"
#include "gui/containers/DropContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/offers/OfferCountdown.h"
#include "gui/windows/offers/offerDailyQuestWindow/DailyQuestTaskItemClip.h"
#include "gui/windows/offers/offerDailyQuestWindow/OfferDailyQuestWindow2.h"
#include "otherutils/AnimHelper.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Play.h"
#include "social/Queries.h"
#include "staticData/items/Item.h"
#include "staticData/quests/Quest.h"
#include "userData/UserData.h"
#include "userData/quests/UserQuest.h"
#include "userData/quests/UserQuests.h"

#include <algorithm>

// What the window of the daily quests pays, and how it shows that.

namespace quenbrook {

namespace {

// Rows come from the right and go there, one after the other.
constexpr double ROW_WAY = 300;
constexpr double ROW_TIME = 0.5;
constexpr double ROW_STEP = 0.1;

}

void OfferDailyQuestWindow2::onShow()
{
    drawTasks();
    placeTasks();
    // Worked out before the claims go out, because their replies change the user's data, and kept
    // by value for the callback below.
    const bool isDayDone = std::ranges::all_of(
        offer->getQuests(), [](const auto& task) { return task.isToPay() || task.isPaid(); });
    claimTasks();
    showShades().then(Callback(this, [this, isDayDone] {
        showPers();
        after(0.08, Callback(this, [this] {
                  AnimHelper::showTop({topBack, title, closeButton, weekReward, days}, topBack->height());
              }));
        // With tasks still open the player may act while the rows come in. On a finished day the
        // window stays locked until celebrate or onRefused.
        if (!isDayDone)
            unlock();
        play(this, tween(0.6))
            .then(Callback(this, &OfferDailyQuestWindow2::showTasks))
            .then(Callback(this, &OfferDailyQuestWindow2::completeTasks))
            .then(Callback(this, &OfferDailyQuestWindow2::throwPrizes))
            .then(Callback(this, &OfferDailyQuestWindow2::completeDay))
            .then(Callback(this, &OfferDailyQuestWindow2::completeWeek))
            .then(Callback(this, &OfferDailyQuestWindow2::celebrate))
            .otherwise(Callback(this, &OfferDailyQuestWindow2::onRefused));
    }));
}

// Tasks

void OfferDailyQuestWindow2::claimTasks()
{
    // Adds one promise to `claims` for each task due, and completeTasks waits for them all. Each
    // is resolved after a failed reply as well, so one refused task does not stop the chain.
    for (const UserOfferDailyQuest::DayTask& task : offer->getQuests()) {
        if (!task.isToPay())
            continue;
        Deferred<> claimed;
        claims.push_back(claimed.promise());
        // Without an owner: the prize must land even if the window has closed.
        auto onReply = [self = Ref(this), claimed](const Value& reply) {
            // Must run before the promise resolves, so that `paid` is filled when throwPrizes
            // looks at it.
            self->onTaskPaid(reply);
            claimed.resolve();
        };
        Game::getUser()->getQuests()->questPrize(task.userQuest->getQuest()->getId(), Callback(onReply));
    }
}

void OfferDailyQuestWindow2::onTaskPaid(const Value& reply)
{
    // A failed claim changes no data and throws no prize.
    if (reply["error"].isSet())
        return;
    AMF::changeUser(reply);
    paid.push_back(reply);
    // A disposed window has no later step that would throw the prize, so it is dropped at once.
    if (isDisposed())
        dropPrizes();
}

void OfferDailyQuestWindow2::dropPrizes()
{
    // The list is emptied before the first drop, so a prize is thrown once, although throwPrizes,
    // onHide and a late reply can all come here.
    for (const Value& reply : std::exchange(paid, {}))
        Game::getMainContainer()->getDropContainer()->dropFromServer(reply, false);
}

void OfferDailyQuestWindow2::onHide()
{
    dropPrizes();
}

Promise<> OfferDailyQuestWindow2::showTasks()
{
    after(0.4, Callback(this, [this] { showAlpha(dayReward.get()); }));
    list->setVisible(true);
    double begin = 0;
    for (const Ref<DailyQuestTaskItemClip>& row : rows) {
        tween(row, ROW_TIME).x(ROW_WAY, 0).alpha(0, 1).ease(backOut(0.8)).delay(begin).start();
        begin += ROW_STEP;
    }
    // Lasts until the last row has arrived: three rows start at 0, 0.1 and 0.2, and 0.3 - 0.1 +
    // 0.5 gives 0.7.
    return play(this, tween(begin - ROW_STEP + ROW_TIME));
}

Promise<> OfferDailyQuestWindow2::completeTasks()
{
    // Links the animations into one chain, so that a row starts after the previous one has
    // settled. Without newly done rows it goes straight on to waiting for the replies.
    Promise<> shown = Promise<>::resolved();
    for (const Ref<DailyQuestTaskItemClip>& row : rows)
        if (row->isNewlyDone())
            shown = shown.then(Callback(this, [row] { return row->animateOnComplete(); }));
    return shown.then(Callback(this, [this] { return all(claims); }));
}

Promise<> OfferDailyQuestWindow2::throwPrizes()
{
    // Must be read before dropPrizes, which empties `paid`. A finished day waits 1 even if nothing
    // was thrown, other days 0.5 with prizes and 0 without.
    const double look = offer->isAllFinished() ? 1 : paid.empty() ? 0 : 0.5;
    dropPrizes();
    return play(this, tween(look));
}

// Days

Promise<> OfferDailyQuestWindow2::claimDays(const char* prize, const std::string& windowName)
{
    // The countdown is stopped while the claim is under way. If it is refused, onRefused makes a
    // new one.
    countdown->stop();
    Deferred<> claimed;
    auto onReply = [this, claimed](const Value& reply) {
        if (reply["error"].isSet())
            return claimed.reject();
        // Set by either claim, day or week. It is what makes celebrate close the window instead of
        // unlocking it.
        isDayOver = true;
        claimed.resolve();
    };
    Queries::getOfferQuestDayReward(offer->getId(), prize, windowName, Callback(this, onReply));
    return claimed.promise();
}

void OfferDailyQuestWindow2::onRefused()
{
    countdown = make<OfferCountdown>(*this, *offer);
    unlock();
}

Promise<> OfferDailyQuestWindow2::completeDay()
{
    // Passes straight on if tasks are open or the day was rewarded before, so the chain still
    // reaches completeWeek.
    if (!offer->isAllFinished() || offer->isCurrentDayRewarded())
        return Promise<>::resolved();
    // Kept for both uses: the request carries this name, and checkDrop is given the same one after
    // the animation.
    const std::string name = getWindowNameForReward();
    return claimDays("day_rwrd", name)
        .then(Callback(this, &OfferDailyQuestWindow2::showDayDone))
        .then(Callback(this, [this, name] {
            Game::getUser()->checkDrop(name);
            // The pause of 1 lets the day's tick be seen before hideTasks clears the rows. Without
            // a week's prize there is no wait.
            return play(this, tween(isWeekPrizeDue() ? 1 : 0));
        }));
}

Promise<> OfferDailyQuestWindow2::showDayDone()
{
    Clip& day = days->need<Clip>("day_" + std::to_string(offer->getCurDay()));
    SoundController& sounds = *Game::getSoundController();
    after(0.3, Callback(this, [&sounds] { sounds.playDailyTickShow(); }));
    after(0.5, Callback(this, [&sounds] { sounds.playDailyTodayComplete(); }));
    hideAlpha(*dayReward);
    hideAlpha(day.need("today"));
    DisplayObject& check = day.need("done.check");
    tween(check, 0.6).scale(3 * check.scale(), check.scale()).ease(backOut()).start();
    DisplayObject& done = day.need("done");
    done.setVisible(true);
    return play(this, tween(done, 0.5).alpha(0, 1));
}

// Asks the offer, not isDayOver. So if the last day was rewarded on an earlier visit and the offer
// has not been removed, the week's prize is claimed on this one.
bool OfferDailyQuestWindow2::isWeekPrizeDue() const
{
    return offer->getCurDay() == UserOfferDailyQuest::DAYS && offer->isCurrentDayRewarded() &&
           !offer->isRemoved();
}

Promise<> OfferDailyQuestWindow2::completeWeek()
{
    if (!isWeekPrizeDue())
        return Promise<>::resolved();
    return claimDays("5day_rwrd", "")
        .then(Callback(this, &OfferDailyQuestWindow2::hideTasks))
        .then(Callback(this, &OfferDailyQuestWindow2::showWeekPrize));
}

Promise<> OfferDailyQuestWindow2::hideTasks()
{
    hideAlpha(*dayReward);
    double begin = 0;
    for (const Ref<DailyQuestTaskItemClip>& row : rows) {
        tween(row, ROW_TIME).x(ROW_WAY).alpha(0).delay(begin).start();
        begin += ROW_STEP;
    }
    // The same sum as in showTasks, so the prize of the week appears when the last row has left.
    return play(this, tween(begin - ROW_STEP + ROW_TIME));
}

Promise<> OfferDailyQuestWindow2::showWeekPrize()
{
    auto& circleHolder = finishContainer->need<Clip>("anim");
    auto& icon = finishContainer->need<Clip>("icon");
    getContent().addChild(finishContainer);
    finishContainer->setVisible(true);
    Ref<ClipAnim> circle =
        circleHolder.addChild(AnimHelper::waitingAnim("un_circle_anim", {"in", "idle"}, 2.6));
    circle->play();
    Game::getSoundController()->playSoundQuestCircleShow();
    circleHolder.setAlpha(0);
    showAlpha(&circleHolder, 0.5);
    // Without a prize the circle still appears, with an empty middle.
    if (const ItemCount* prize = offer->getFiveDaysReward())
        icon.addChild(prize->getItem()->getIcon(2));
    icon.setAlpha(0);
    after(0.2, Callback(this, [this, &icon] {
              showClip(icon).then([] { Game::getSoundController()->playDailyFiveComplete(); });
          }));
    return play(this, tween(0.6));
}

// The last step. If no day or week was paid, it unlocks, which may repeat the unlock in onShow.
// Otherwise the window stays locked, plays the sparks and closes after 2.
void OfferDailyQuestWindow2::celebrate()
{
    if (!isDayOver)
        return unlock();
    sparks->play();
    after(2, Callback(this, [this] { hide(); }));
}

}
