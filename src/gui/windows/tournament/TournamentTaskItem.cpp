/*
 * Draws one tile of the task page, either a slot of the board or a task that a member is doing.
 * fill draws what both kinds share, then lets the dynamic type of the task choose between fillSlot
 * and fillRunning, which decide what is visible. After that the page calls onTimer to keep the
 * times current and updateGlow when the selection moves. Clicks go back to the page, which owns
 * the selection.
 */
#include "gui/windows/tournament/TournamentTaskItem.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/hint/Hint.h"
#include "gui/windows/community/PageParts.h"
#include "gui/windows/tournament/TournamentTasksView.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/TextFormating.h"
#include "platform/display/Filter.h"
#include "userData/Player.h"
#include "userData/UserData.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {

namespace {

constexpr double ICON_SCALE = 1.25;
constexpr double AVATAR_WIDTH = 80;
constexpr double RESTING = 0.5;
constexpr int ORANGE = 0xFF8A00;
constexpr int HOUR = 3600;

void show(std::initializer_list<DisplayObject*> signs, bool isShown)
{
    for (DisplayObject* sign : signs)
        sign->setVisible(isShown);
}

// Null when there is no race or the uid is not among its participants. fillRunning then shows an
// empty avatar and blank texts.
const Player* findPlayer(const std::string& uid)
{
    const RacingCommunity* racing = Game::getUser()->getGlobalRacing()->getMyRacing();
    const RacingParticipant* member = racing ? racing->getUser(uid) : nullptr;
    return member ? member->getUserData() : nullptr;
}

}

TournamentTaskItem::TournamentTaskItem(TournamentTasksView& page)
    : SymbolRow("tournament_task_item"), page(&page)
{
}

TournamentTaskItem::~TournamentTaskItem() = default;

void TournamentTaskItem::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    getContent().setButtonMode(true);
    // The task is looked up at the click and not bound when the tile is made, so a refilled tile
    // reports what it shows now. The Ref holds the task while the page handles it.
    getContent().setOnClickCallback(Callback(this, [this] {
        if (const Ref<RacingTask> task(data<RacingTask>()); task)
            page->onClick(*task);
    }));
}

void TournamentTaskItem::fill(RacingTask& task)
{
    // Kept for onTimer, which needs it to notice that a rest has ended.
    wasAvailable = task.isAvailableByTime();
    updateGlow();
    // A tile is filled more than once, and without this the icons would pile up.
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(task.getIcon(ICON_SCALE));
    stars->setShrinkingText(std::to_string(task.getAward() + task.getBonus()));
    if (const auto* slot = dynamic_cast<NewRacingTask*>(&task))
        fillSlot(*slot);
    else if (const auto* running = dynamic_cast<ActiveRacingTask*>(&task))
        fillRunning(*running);
    showTime(task);
}

void TournamentTaskItem::fillSlot(const NewRacingTask& slot)
{
    // A resting slot is half transparent and shows the question sign and a countdown; an open one
    // shows icon and stars. The lock filter and the level appear only on an open slot above the
    // player's level, but the hint is set for a resting one as well.
    const bool isOpen = slot.isAvailableByTime();
    const bool isTooHard = !slot.isAvailableByLevel();
    show({icon.get(), stars.get(), starIcon.get()}, isOpen);
    show({question.get(), timeToStart.get()}, !isOpen);
    show({user.get(), timeLeft.get()}, false);
    card->setAlpha(isOpen ? 1 : RESTING);
    tray->setFilter(isOpen && isTooHard ? ButtonClipOver::LOCK_FILTER() : nullptr);
    level->setVisible(isOpen && isTooHard);
    level->setShrinkingText($("level", slot.getLevel()));
    if (isTooHard)
        Hint::textHint(&getContent(), $("racing_tasks_hint_unavailable"));
    else
        Hint::remove(getContent());
}

// One's own shows what it brings, that of another member who is at it.
void TournamentTaskItem::fillRunning(const ActiveRacingTask& task)
{
    const bool isMine = task.getImplementerId() == Game::getUser()->getUid();
    show({icon.get(), stars.get(), starIcon.get(), timeLeft.get()}, isMine);
    show({question.get(), timeToStart.get(), level.get()}, false);
    user->setVisible(!isMine);
    const Ref<Clip> avatar = user->part<Clip>("ava");
    SpriteUtils::removeAllChilds(avatar.get());
    const Player* player = isMine ? nullptr : findPlayer(task.getImplementerId());
    if (player)
        avatar->addChild(player->getAvatar({.width = AVATAR_WIDTH}));
    user->need<ClipText>("user_name").setShrinkingText(player ? getShownName(*player) : "");
    user->need<ClipText>("txt_level").setShrinkingText(player ? std::to_string(player->getLevel()) : "");
}

void TournamentTaskItem::updateGlow()
{
    // Without the first test an empty tile would glow while nothing is selected, since both
    // pointers would be null.
    const bool isSelected = data<RacingTask>() && page->getSelectedTask() == data<RacingTask>();
    card->setFilter(isSelected ? make<GlowFilter>(ORANGE, 1, 2, 2, 3) : nullptr);
}

void TournamentTaskItem::onTimer()
{
    // The full redraw happens only on the step from resting to available. fill renews
    // wasAvailable, so the next tick goes back to rewriting the times.
    RacingTask* task = data<RacingTask>();
    if (!task)
        return;
    // The slot has had its rest.
    if (!wasAvailable && task->isAvailableByTime())
        fill(*task);
    else
        showTime(*task);
}

void TournamentTaskItem::showTime(const RacingTask& task)
{
    // Both labels are written whichever of them is visible, as the fill methods have settled that.
    // The flag is false at exactly 3600 seconds and true from 3601.
    const int left = GameTimer::secondsUntil(task.getTimeFinish());
    timeLeft->setShrinkingText(TextFormating::getNumericTime(left, left > HOUR));
    timeToStart->setShrinkingText(TextFormating::getNumericTime(int(task.getTimeLeftForAvailable())));
}

}
