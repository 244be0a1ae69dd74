/*
 * Draws one row for a daily task: its text, icon, progress, prize, and either a play button or a
 * tick. The look comes from the DayTask and the optional prize handed to the constructor, and
 * onMade draws it once. The owner then calls stretch to fit the row to its width. For a row where
 * isNewlyDone holds, the owner runs animateOnComplete, which turns the button into the tick.
 */
#include "gui/windows/offers/offerDailyQuestWindow/DailyQuestTaskItemClip.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "gui/components/hint/Hint.h"
#include "localization/Localization.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Play.h"
#include "staticData/items/Item.h"
#include "staticData/quests/Quest.h"
#include "staticData/quests/Task.h"
#include "swfParser/Builders.h"
#include "userData/quests/UserQuest.h"

namespace quenbrook {

DailyQuestTaskItemClip::DailyQuestTaskItemClip(UserOfferDailyQuest::DayTask dayTask, ItemCount* prize,
                                               Callback<UserQuestTask&> onPlay)
    : dayTask(std::move(dayTask)),
      prize(prize),
      onPlay(std::move(onPlay)),
      content($clip("daily_task_item_content")),
      text(content->part<ClipText>("text")),
      prizePanel(content->part<Clip>("prize")),
      playButton(content->part<ButtonClipOver>("btn_play")),
      check(content->part("check"))
{
}

DailyQuestTaskItemClip::~DailyQuestTaskItemClip() = default;

void DailyQuestTaskItemClip::onMade()
{
    Clip::onMade();
    addChild(content);
    text->setShrinkingText(getTask().getDescription());
    content->need<Clip>("ellipse.icon").addChild(getTask().getIcon(2));
    drawProgress();
    drawPrize();
    drawState();
}

// Null when the day task has no user quest. Then getTask reads the paid quest instead, so one of
// the two quests must be set. Only the first task of either quest is used.
UserQuestTask* DailyQuestTaskItemClip::getUserTask() const
{
    return dayTask.userQuest ? dayTask.userQuest->getTasks().front().get() : nullptr;
}

const Task& DailyQuestTaskItemClip::getTask() const
{
    return dayTask.userQuest ? *getUserTask()->getTask() : *dayTask.paidQuest->getTasks().front();
}

void DailyQuestTaskItemClip::drawProgress()
{
    auto& count = content->need<ClipText>("ellipse.count");
    const UserQuestTask* task = getUserTask();
    // A task of a single step gets no counter: a maximum of 5 with 3 reached shows "3/5", a
    // maximum of 1 shows nothing. The null check must come first, since a paid task may have no
    // user task.
    count.setVisible(task && task->getMaxProgress() > 1);
    if (count.visible())
        count.setShrinkingText(std::to_string(task->getCurrentProgress()) + "/" +
                               std::to_string(task->getMaxProgress()));
}

void DailyQuestTaskItemClip::drawPrize()
{
    prizePanel->setVisible(prize != nullptr);
    if (!prize)
        return;
    const Item& item = *prize->getItem();
    prizePanel->need<ClipText>("title").setShrinkingText($("prize"));
    prizePanel->need<Clip>("icon").addChild(item.getIcon(1.2));
    prizePanel->need<ClipText>("count").setShrinkingText("x" + std::to_string(prize->getCount()));
    Hint::headerTextHint(prizePanel.get(), item.getName(), item.getDescription());
}

void DailyQuestTaskItemClip::drawState()
{
    const bool isDone = dayTask.isToPay() || dayTask.isPaid();
    // A newly done row keeps its button and has its tick at alpha 0, because animateOnComplete
    // starts from that state. Rows done earlier show just the tick.
    playButton->setVisible(!isDone || isNewlyDone());
    playButton->need("ok").setAlpha(0);
    check->setVisible(isDone);
    check->setAlpha(isNewlyDone() ? 0 : 1);
    // The click dereferences the user task, so the button may be visible only on a row that has a
    // user quest.
    playButton->setOnClickCallback(Callback(this, [this] { onPlay(*getUserTask()); }));
}

// A row 1600 wide puts the prize at 1016, the button and the tick at 1424, and leaves 740 for the
// text. Widths of 860 or less would leave the text no room.
void DailyQuestTaskItemClip::stretch(double rowWidth)
{
    // From the row's right end, and its text up to them.
    constexpr double PRIZE = 584, BUTTON = 176, TEXT = 860, BACK = 260;
    content->need("task_back.back").setWidth(rowWidth - BACK);
    text->setWidth(rowWidth - TEXT);
    prizePanel->setX(rowWidth - PRIZE);
    playButton->setX(rowWidth - BUTTON);
    check->setX(rowWidth - BUTTON);
}

// Its completion

bool DailyQuestTaskItemClip::isNewlyDone() const
{
    // The order matters: getUserTask may be null for a task that is not waiting for payment, and
    // then the second half is not evaluated.
    return dayTask.isToPay() && getUserTask()->isNeedAnimInWindow();
}

Promise<> DailyQuestTaskItemClip::animateOnComplete()
{
    // Read before the tweens start, so that the button can grow back to its own size. It shrinks
    // until 0.25, grows with the "ok" until 0.7, and is gone at 1.06.
    const double scale = playButton->scale();
    Timeline turning;
    turning.insert(tween(playButton, 0.25).scale(scale / 2), 0)
        .insert(tween(playButton->need("play_arrow"), 0.25).alpha(0), 0)
        .insert(tween(playButton, 0.45).scale(scale).ease(backOut()), 0.25)
        .insert(tween(playButton->need("ok"), 0.45).alpha(1), 0.25)
        .insert(tween(playButton, 0.36).scale(0).alpha(0), 0.7);
    Game::getSoundController()->playSoundQuestTaskHide();
    // Called as the animation starts, so a window closed midway has already reported it.
    getUserTask()->onTaskWindowAnimComplete();
    return play(this, turning).then(Callback(this, [this] {
        showCheck();
        return play(this, tween(0.2));
    }));
}

void DailyQuestTaskItemClip::showCheck()
{
    Game::getSoundController()->playSoundQuestPlayBtnOK();
    // Runs for 0.4, while the promise of animateOnComplete waits just 0.2 after it begins, so the
    // next row may start before this tick is fully in.
    tween(check, 0.4).scale(0.3, check->scale()).alpha(0, 1).start();
}

}
