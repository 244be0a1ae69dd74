/*
 * Runs the task page: a scrolling column with the board, the tasks in progress and the player's
 * own record, beside a slip for the selected task. refresh builds the lists for one race, and
 * updateInfo refills them whenever the race reports a change. A click on a tile sets selectedTask;
 * findSlip reduces that task and the race to one Slip value, from which updateSlip, fillSlip and
 * showTime draw the slip. A timer tick repeats the cheapest of these steps that is enough. The
 * buttons send their requests through GlobalRacing.
 */
#include "gui/windows/tournament/TournamentTasksView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameChecks.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/tournament/RacingProtocolItemClip.h"
#include "gui/windows/tournament/TournamentTaskItem.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/TextFormating.h"
#include "platform/controls/List.h"
#include "platform/runtime/Timer.h"
#include "staticData/racing/RacingData.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/community/UserCommunity.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {

namespace {

// Four tiles of 231 with three gaps of -31 make exactly 831, so the width, the tile width and the
// gap have to change together.
constexpr double WIDTH = 831;
constexpr double HEIGHT = 840;
// Tiles reach into each other's margin.
constexpr double BOARD_GAP = -31;
constexpr double BOARD_ROW_GAP = 20;
constexpr double ACTIVE_WIDTH = 780;
// Height of the protocol's background beyond its rows: with three rows it is 70 plus three times
// the row height.
constexpr double PROTOCOL_FRAME = 70;
// Where the tasks that are being done follow the board.
constexpr double ACTIVE_TASKS_Y = 750;

Layout newBoardLayout()
{
    Layout layout = Layout::tiledRows(4);
    layout.horizontalGap = BOARD_GAP;
    layout.verticalGap = BOARD_ROW_GAP;
    layout.horizontalAlign = HorizontalAlign::Center;
    layout.isVirtual = false;
    return layout;
}

Layout newActiveLayout()
{
    Layout layout = Layout::row();
    layout.horizontalAlign = HorizontalAlign::Center;
    return layout;
}

}

TournamentTasksView::TournamentTasksView(Ref<Clip> container) : OrderWindowLayout(std::move(container)) {}

TournamentTasksView::~TournamentTasksView() = default;

void TournamentTasksView::onMade()
{
    OrderWindowLayout::onMade();
    part<ClipText>("txt_available_tasks")->setShrinkingText($("racing_available_count_title"));
    getButton = Ref(
        &putButton("btn_get", "racing_task_hint_init", CommonButtonType::GREEN, [this] { onGetClick(); }));
    deleteButton = Ref(&putButton("btn_delete", "racing_task_hint_remove", CommonButtonType::RED,
                                  [this] { onDeleteClick(); }));
    // One button serves two offers, and the slip at the moment of the click decides which one is
    // meant. Its label stays empty until fillSlip or showTime writes the price.
    payButton = CommonButton::money2(Callback(this,
                                              [this] {
                                                  if (slip == Slip::NO_TASKS_LEFT)
                                                      onBuyAdditionalTask();
                                                  else
                                                      onSpeedupClick();
                                              }),
                                     "", CommonButtonType::GREEN);
    payButton->replaceClip(*part<Clip>("task_scroll.speedup"), "btn");
    // Comes after the buttons are made, because refresh leads to updateSlip, which uses them.
    refresh();
    EventController::addEventListener(Game::getInstance(), UserDataEvent::RACING_UPDATE,
                                      Callback(this, &TournamentTasksView::updateInfo));
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER,
                                      Callback(this, &TournamentTasksView::onTimer));
}

void TournamentTasksView::onSelect()
{
    // Returning to the page in the same race keeps the selection and the scroll position; only a
    // different race, or none, causes a rebuild.
    if (Game::getUser()->getGlobalRacing()->getMyRacing() != racing)
        refresh();
}

// The lists

void TournamentTasksView::refresh()
{
    // The page holds on to this race until the next refresh, so the other methods work on the one
    // the lists were built for. The selection belongs to the old race and is dropped with it.
    // Without a race the method stops here and builds no lists.
    racing = Ref(Game::getUser()->getGlobalRacing()->getMyRacing());
    selectedTask = {};
    if (scroll)
        scroll->removeFromParent(true);
    if (!racing)
        return;
    part<ClipText>("txt_timer")->setShrinkingText(TextFormating::getNumericTime(int(racing->getTimeLeft())));
    scroll = part<Clip>("scroll_container")->addChild(make<ScrollContainer>(Layout::column()));
    scroll->setSize(WIDTH, HEIGHT);
    scroll->setHorizontalScrolling(ScrollPolicy::Off);
    scroll->setElasticEdges(false);

    const auto newTile = [this] { return make<TournamentTaskItem>(*this); };
    board = scroll->addChild(make<List>(newBoardLayout(), newTile));
    // As high as the visible area of the scroll around it, so the panels added later start below
    // the fold and are reached by scrolling the outer container. The board's own scrolling is off
    // for that reason.
    board->setSize(WIDTH, HEIGHT);
    board->setHorizontalScrolling(ScrollPolicy::Off);
    board->setVerticalScrolling(ScrollPolicy::Off);
    board->setData(racing->getAllNewTasks());

    activePanel = $clip("active_tasks_panel");
    activePanel->need<ClipText>("title").setShrinkingText($("racing_tasks_line_implementator"));
    // Both lists use the same factory, which the cast in forTiles relies on.
    activeList = activePanel->need<Clip>("list").addChild(make<List>(newActiveLayout(), newTile));
    activeList->setSize(ACTIVE_WIDTH, TournamentTaskItem::HEIGHT);
    activeList->setVerticalScrolling(ScrollPolicy::Off);
    updateInfo();
}

void TournamentTasksView::updateInfo()
{
    // The lists are refilled only if the player takes part in the race; drawProtocol depends on
    // this check, as it uses the participant without testing it. The slip is updated in either
    // case.
    if (racing && racing->getUser(Game::getUser()->getUid())) {
        part<ClipText>("txt_task_count")
            ->setShrinkingText(std::to_string(racing->availableTasksCount()) + "/" +
                               std::to_string(racing->maxTasksCount()));
        board->updateData(racing->getAllNewTasks());
        // The order matters: both panels are appended to the end of the scroll, so the protocol
        // has to be rebuilt last to stand below the active tasks.
        drawActiveTasks();
        drawProtocol();
    }
    updateSlip();
}

void TournamentTasksView::drawActiveTasks()
{
    // Taken out first and put back only if there are tasks, so an empty panel takes no room in the
    // column. The panel itself is kept and reused.
    activePanel->removeFromParent();
    // This copy is also what onTimer compares with the race to notice that a task has ended or
    // begun.
    activeTasks = racing->getAllActiveTasks();
    activeList->updateData(activeTasks);
    if (!activeTasks.empty())
        scroll->addChild(activePanel);
}

void TournamentTasksView::drawProtocol()
{
    // Built anew each time, unlike the active panel. The exchange clears the field, so it stays
    // null if the player has no tasks to list.
    if (protocolPanel)
        std::exchange(protocolPanel, nullptr)->removeFromParent(true);
    const auto& tasks = racing->getUser(Game::getUser()->getUid())->getAllTasks();
    if (tasks.empty())
        return;
    protocolPanel = scroll->addChild($clip("finished_tasks_panel"));
    protocolPanel->need<ClipText>("title").setShrinkingText($("racing_tasks_line_protocol"));
    protocolPanel->need("back").setHeight(PROTOCOL_FRAME +
                                          RacingProtocolItemClip::HEIGHT * double(tasks.size()));
    Clip& list = protocolPanel->need<Clip>("list");
    // Rows are placed by hand: row 0 at the top, row 2 at twice the row height.
    for (int row = 0; const Ref<ActiveRacingTask>& task : tasks) {
        list.addChild(make<RacingProtocolItemClip>(row, *task))->setY(RacingProtocolItemClip::HEIGHT * row);
        ++row;
    }
}

template <typename Action>
void TournamentTasksView::forTiles(Action action) const
{
    // Needs both lists, which exist once refresh has found a race. The cast holds because their
    // factory makes nothing but TournamentTaskItem.
    for (const Ref<List>& list : {board, activeList})
        for (ItemRenderer* tile : list->getRenderers())
            action(static_cast<TournamentTaskItem&>(*tile));
}

void TournamentTasksView::onClick(RacingTask& task)
{
    // A touch that moves one of the lists must not count as a choice, and a second click on the
    // selected tile changes nothing.
    if (scroll->isScrolling() || board->isScrolling() || activeList->isScrolling() || selectedTask == &task)
        return;
    // Set before the tiles are told, because updateGlow asks the page for the selected task.
    selectedTask = Ref(&task);
    forTiles([](TournamentTaskItem& tile) { tile.updateGlow(); });
    updateSlip();
}

void TournamentTasksView::onTimer()
{
    if (!racing)
        return;
    // The tiles go first, then the least work that fits: a changed set of active tasks redraws the
    // lists and the slip, a changed slip redraws the slip, and otherwise only its time and price
    // are rewritten.
    forTiles([](TournamentTaskItem& tile) { tile.onTimer(); });
    // The time of one has run out: the next may begin.
    if (racing->getAllActiveTasks() != activeTasks)
        updateInfo();
    else if (findSlip() == slip)
        showTime();
    else
        updateSlip();
}

// The slip

TournamentTasksView::Slip TournamentTasksView::findSlip() const
{
    if (!racing || !selectedTask)
        return Slip::EMPTY;
    // Covers the tasks of other members too. One that is no longer running, or has no time left,
    // turns the slip empty even though it is still selected.
    if (const auto* running = dynamic_cast<ActiveRacingTask*>(selectedTask.get())) {
        const bool isOn = running->state() == RacingTask::RUNNING && running->getTimeLeft() > 0;
        return isOn ? Slip::RUNNING : Slip::EMPTY;
    }
    if (selectedTask->getTimeLeftForAvailable() > 0)
        return Slip::RESTING;
    // Running out of tasks matters only to a player who is free. With 0 left and a task in
    // progress the slip still shows the selected one; with 0 left and none in progress it makes
    // the offer.
    const bool isBusy = racing->usersCurrentTaskIsExist(Game::getUser()->getUid());
    return racing->availableTasksCount() <= 0 && !isBusy ? Slip::NO_TASKS_LEFT : Slip::TASK;
}

void TournamentTasksView::updateSlip()
{
    // Stored first, since fillSlip, showTime and the click on payButton read the field.
    slip = findSlip();
    getButton->setVisible(canInit());
    deleteButton->setVisible(canDelete());
    const Ref<Clip> paper = part<Clip>("task_scroll");
    const bool hasOffer = slip == Slip::RESTING || slip == Slip::NO_TASKS_LEFT;
    paper->need("info").setVisible(slip == Slip::EMPTY);
    paper->need<ClipText>("info.text").setShrinkingText($("tasks_empty_task"));
    paper->need("objects").setVisible(slip == Slip::RUNNING || slip == Slip::TASK);
    paper->need("speedup").setVisible(hasOffer);
    for (const char* name : {"text", "time_left", "text2"})
        paper->need(std::string("speedup.") + name).setVisible(slip == Slip::RESTING);
    paper->need("speedup.no_tasks").setVisible(slip == Slip::NO_TASKS_LEFT);
    // The slip is TASK only with a task selected, so the pointer is not touched when there is
    // none.
    paper->need("level").setVisible(slip == Slip::TASK && !selectedTask->isAvailableByLevel());
    // An empty slip may mean that there is no selected task or no race, and fillSlip uses both
    // without a test.
    if (slip != Slip::EMPTY)
        fillSlip();
}

void TournamentTasksView::fillSlip()
{
    const Ref<Clip> objects = part<Clip>("task_scroll.objects");
    const auto write = [&objects](const char* name, const std::string& text) {
        objects->need<ClipText>(name).setShrinkingText(text);
    };
    write("txt_title", selectedTask->getTitle());
    write("txt_desc", selectedTask->getDesc());
    write("txt_count",
          std::to_string(selectedTask->getProgress()) + "/" + std::to_string(selectedTask->getCount()));
    // The full duration of the task. For a running one, showTime at the end of this method
    // replaces it with the time that is left, so that call has to stay last.
    write("txt_timer", TextFormating::getNumericTime(int(selectedTask->getTime())));
    const std::string award = std::to_string(selectedTask->getAward());
    const int bonus = selectedTask->getBonus();
    // An award of 10 with a bonus of 5 reads 10 + 5; without a bonus it reads 10.
    write("txt_stars", bonus > 0 ? award + " + " + std::to_string(bonus) : award);
    Clip& icon = objects->need<Clip>("icon");
    SpriteUtils::removeAllChilds(&icon);
    icon.addChild(selectedTask->getIcon(1.5));
    if (const auto* slot = dynamic_cast<NewRacingTask*>(selectedTask.get()))
        part<ClipText>("task_scroll.level")->setShrinkingText($("level_locked", slot->getLevel()));

    const Ref<Clip> offer = part<Clip>("task_scroll.speedup");
    offer->need<ClipText>("text").setShrinkingText($("racing_anavailable_task_title"));
    offer->need<ClipText>("text2").setShrinkingText($("racing_target_anavailable_desc"));
    offer->need<ClipText>("no_tasks")
        .setShrinkingText(
            $(canBuyTask() ? "racing_task_count_expire_desc1" : "racing_task_count_expire_desc2"));
    // With no tasks left and nothing to buy, the button disappears and only the text remains.
    payButton->setVisible(slip == Slip::RESTING || canBuyTask());
    if (slip == Slip::NO_TASKS_LEFT)
        payButton->changeText($("add_task_for", racing->getLeague()->getAdditionSlotPrice().getCount()));
    showTime();
}

void TournamentTasksView::showTime()
{
    if (slip == Slip::RUNNING) {
        const int left = GameTimer::secondsUntil(selectedTask->getTimeFinish());
        part<ClipText>("task_scroll.objects.txt_timer")
            ->setShrinkingText(TextFormating::getNumericTime(left));
    }
    if (slip != Slip::RESTING)
        return;
    // The price is worked out from the remaining rest, so the label is renewed with each tick
    // along with the countdown.
    const uint32_t left = selectedTask->getTimeLeftForAvailable();
    part<ClipText>("task_scroll.speedup.time_left")
        ->setShrinkingText(TextFormating::getNumericTime(int(left)));
    payButton->changeText($("speedup_for", racing->getMoney2ForSpeedUp(left)));
}

// What the player may do

bool TournamentTasksView::canInit() const
{
    // The cast also covers an empty selection, as it yields null for null, and therefore has to
    // stand before the calls on selectedTask.
    const std::string& uid = Game::getUser()->getUid();
    return racing && racing->getUser(uid) && dynamic_cast<NewRacingTask*>(selectedTask.get()) &&
           !racing->usersCurrentTaskIsExist(uid) && selectedTask->isAvailableByTime() &&
           selectedTask->isAvailableByLevel() && racing->availableTasksCount() > 0;
}

bool TournamentTasksView::canDelete() const
{
    // A resting slot cannot be deleted by anyone, whatever the role.
    if (!selectedTask || selectedTask->getTimeLeftForAvailable() > 0)
        return false;
    // A task in progress can be deleted only by the member who is doing it, and only while it
    // runs.
    if (dynamic_cast<ActiveRacingTask*>(selectedTask.get()))
        return selectedTask->getImplementerId() == Game::getUser()->getUid() &&
               selectedTask->state() == RacingTask::RUNNING;
    const Community* community = Game::getUser()->getUserCommunity()->getCommunity();
    const CommunityParticipant* me = community ? community->getMe() : nullptr;
    // For a slot on the board the role decides: it must lie strictly between 0 and ROLE_COMMMON,
    // so both ends are excluded.
    return me && me->getRole() > 0 && me->getRole() < CommunityParticipant::ROLE_COMMMON;
}

// Only one a race.
bool TournamentTasksView::canBuyTask() const
{
    // If the league grants 5 tasks, a member whose count is 5 may buy and one whose count is 6 may
    // not. Needs a race, which a slip other than EMPTY guarantees.
    const RacingParticipant* me = racing->getUser(Game::getUser()->getUid());
    return me && me->getTasksCount() <= racing->getLeague()->taskCountForUser();
}

void TournamentTasksView::onGetClick()
{
    if (!selectedTask || !selectedTask->isAvailableByLevel())
        return;
    // The id is copied into the callback because the selection may have moved on by the time it
    // runs. The scroll then brings the active tasks into view.
    GlobalRacing::taskAction(RacingTask::TASKS_INIT, *selectedTask,
                             Callback(this, [this, id = selectedTask->getId()] {
                                 Game::getUser()->getSettings()->saveNearestNotifyTaskId(Value(id).toInt());
                                 scroll->scrollToPosition(0, ACTIVE_TASKS_Y);
                             }));
}

void TournamentTasksView::onDeleteClick()
{
    // The task is captured with the question, so the answer applies to the one that was asked
    // about even if another is selected meanwhile.
    if (selectedTask)
        InfoWindow::ask($("attention"), $("racing_tasks_remove_confirm"),
                        Callback(this, [this, task = selectedTask] { deleteTask(task); }));
}

void TournamentTasksView::deleteTask(const Ref<RacingTask>& task)
{
    // The kind of task picks the request: a slot is removed from the board for everyone, a task in
    // progress only from its member. The 0 replaces the id that onGetClick saved.
    const bool isOnBoard = dynamic_cast<NewRacingTask*>(task.get()) != nullptr;
    GlobalRacing::taskAction(
        isOnBoard ? RacingTask::TASKS_DELETE_GLOBAL : RacingTask::TASKS_DELETE, *task,
        Callback(this, [] { Game::getUser()->getSettings()->saveNearestNotifyTaskId(0); }));
}

void TournamentTasksView::onSpeedupClick()
{
    // Worked out again at the click with the formula of the label, as the rest has gone on
    // shrinking. The button offers this only for a resting slot, so a task is selected.
    const int price = racing->getMoney2ForSpeedUp(selectedTask->getTimeLeftForAvailable());
    if (Game::getChecks()->money2(price))
        GlobalRacing::taskAction(RacingTask::TASKS_SPEEDUP, *selectedTask, {}, price);
}

void TournamentTasksView::onBuyAdditionalTask()
{
    const int price = racing->getLeague()->getAdditionSlotPrice().getCount();
    // Whether a purchase is still possible is tested before the money. The selected task goes
    // along with the request, and it exists because NO_TASKS_LEFT requires a selection.
    if (!canBuyTask() || !Game::getChecks()->money2(price))
        return;
    GlobalRacing::taskAction(RacingTask::TASKS_ADD_TASK_COUNT, *selectedTask,
                             Callback(this,
                                      [id = selectedTask->getId()] {
                                          Game::getUser()->getSettings()->saveNearestNotifyTaskId(
                                              Value(id).toInt());
                                      }),
                             price);
}

}
