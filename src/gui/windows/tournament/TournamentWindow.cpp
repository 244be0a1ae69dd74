#include "gui/windows/tournament/TournamentWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/controllers/NotifyController.h"
#include "global/logs/Log.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/windows/tournament/NoRaceView.h"
#include "gui/windows/tournament/TournamentHelpView.h"
#include "gui/windows/tournament/TournamentLeaguesView.h"
#include "gui/windows/tournament/TournamentPetsView.h"
#include "gui/windows/tournament/TournamentRacingRatingLayout.h"
#include "gui/windows/tournament/TournamentRewardView.h"
#include "gui/windows/tournament/TournamentTasksView.h"
#include "otherutils/EventController.h"
#include "otherutils/TextFormating.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/racing/RacingSchedules.h"

namespace quenbrook {

namespace {

// In the content's units. The current bookmark sticks out.
constexpr double BOOKMARK_X = 85;
constexpr double CURRENT_BOOKMARK_X = 45;

}

Ref<TournamentWindow> TournamentWindow::of(bool forTakePrize)
{
    Ref<TournamentWindow> window = make<TournamentWindow>(forTakePrize);
    window->show(true);
    return window;
}

TournamentWindow::TournamentWindow(bool forTakePrize)
    : CommonWindow($clip("tournament_content"), {.params = {.contentScale = 0.5}}), forTakePrize(forTakePrize)
{
}

TournamentWindow::~TournamentWindow() = default;

void TournamentWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText($("tournament_title"));
    part<ClipText>("txt_desc")->setShrinkingText($("tournament_desc"));
    part<ClipText>("txt_desc2")->setShrinkingText($("tournament_last_results"));
    drawBookmarks();
    drawPages();
    onRaceUpdate();

    if (!Game::getUser()->getSettings()->wasTutor(UserSettings::Tutor::RACING))
        return onBookmarkClick(BOOKMARK_HELP);
    preselect();
    if (NotifyController::needPetNotify())
        setBlinkBookmark(BOOKMARK_PET);
}

void TournamentWindow::onHide()
{
    // It keeps where the player saw the pets.
    racingPage->hide();
    for (const Ref<OrderWindowLayout>& page : pages)
        page->dispose();
}

Clip* TournamentWindow::getAnimalCrystalClip() const
{
    return petsPage->getCrystalClip();
}

// Pages

template <typename Page, typename... Arguments>
Ref<Page> TournamentWindow::addPage(const char* name, Arguments&&... arguments)
{
    Ref<Page> page = make<Page>(part<Clip>(name), std::forward<Arguments>(arguments)...);
    pages.push_back(page);
    return page;
}

void TournamentWindow::drawPages()
{
    tasksPage = addPage<TournamentTasksView>("tasks_view");
    racingPage = addPage<TournamentRacingRatingLayout>("racing_view", *this);
    leaguesPage = addPage<TournamentLeaguesView>("leagues_view");
    rewardPage = addPage<TournamentRewardView>("reward_view", *this);
    petsPage = addPage<TournamentPetsView>("pets_view");
    helpPage = addPage<TournamentHelpView>("help_view");
    noRacePage = addPage<NoRaceView>("no_race", *this);
}

OrderWindowLayout& TournamentWindow::pageOf(int bookmark) const
{
    switch (bookmark) {
    case BOOKMARK_RACING:
        return racing ? *racingPage : *noRacePage;
    case BOOKMARK_LEAGUES:
        return *leaguesPage;
    case BOOKMARK_REWARD:
        return isRacing ? *rewardPage : *noRacePage;
    case BOOKMARK_PET:
        return *petsPage;
    case BOOKMARK_HELP:
        return *helpPage;
    default:
        return isRacing ? *tasksPage : *noRacePage;
    }
}

// Whether the tasks and rewards of a race are the player's.
bool TournamentWindow::canRace() const
{
    if (!racing || !racing->getUser(Game::getUser()->getUid()))
        return false;
    if (forTakePrize)
        return racing->getThresholdReward() != nullptr;
    const bool isOver = racing->getTimeLeft() == 0;
    return !isOver || !racing->isResultRewardTaken() || !racing->isThresholdsRewardTaken();
}

void TournamentWindow::onRaceUpdate()
{
    racing = Ref(Game::getUser()->getGlobalRacing()->getMyRacing());
    isRacing = canRace();
    updateTimer();
    const bool staysOpen = currentBookmark == BOOKMARK_LEAGUES || currentBookmark == BOOKMARK_PET ||
                           currentBookmark == BOOKMARK_HELP;
    if (!staysOpen)
        onBookmarkClick(BOOKMARK_TASKS);
}

void TournamentWindow::toTasks()
{
    onBookmarkClick(BOOKMARK_TASKS);
}

Promise<int> TournamentWindow::showPetChoose()
{
    onBookmarkClick(BOOKMARK_PET);
    return petsPage->showChooseView();
}

void TournamentWindow::onThresholdRewardTake()
{
    hide();
    GlobalRacing::showRacingWindow();
}

// Bookmarks

void TournamentWindow::drawBookmarks()
{
    for (int id = 0; id < BOOKMARKS_COUNT; ++id) {
        Ref<ButtonClipOver> button = part<ButtonClipOver>("btn_bookmark_" + std::to_string(id));
        button->setOnClickCallback(Callback(this, [this, id] { onBookmarkClick(id); }));
        // A tap may have found it pulsing.
        button->setOnClickAnimCallback(Callback([](ButtonClipOver& tapped) { tapped.setScale(1); }));
        bookmarks[size_t(id)].button = button;
    }
}

void TournamentWindow::onBookmarkClick(int id)
{
    currentBookmark = id;
    const Ref<OrderWindowLayout> page(&pageOf(id));
    page->show();
    page->onSelect();
    for (const Ref<OrderWindowLayout>& other : pages)
        if (other != page)
            other->hide();
    slideBookmarks();
    updateDescription();
}

void TournamentWindow::slideBookmarks()
{
    for (int id = 0; id < BOOKMARKS_COUNT; ++id) {
        auto& [button, slide, blink] = bookmarks[size_t(id)];
        const double x = id == currentBookmark ? CURRENT_BOOKMARK_X : BOOKMARK_X;
        startIn(slide, tween(button, 0.3).x(x).ease(backOut()));
        if (id != currentBookmark)
            continue;
        blink.stop();
        button->setScale(1);
    }
}

void TournamentWindow::setBlinkBookmark(int index)
{
    auto& [button, slide, blink] = bookmarks[size_t(index)];
    startIn(blink, tween(button, 0.5).scale(1, 1.1).endless().backAndForth());
}

void TournamentWindow::preselect()
{
    if (racing && racing->getTimeLeft() == 0)
        return preselectAfterRace();
    const bool hasTask = Game::getUser()->getSettings()->getNearestNotifyTaskId() != 0;
    onBookmarkClick(hasTask ? BOOKMARK_RACING : BOOKMARK_TASKS);
}

void TournamentWindow::preselectAfterRace()
{
    if (racing->getThresholdReward() && !racing->isThresholdsRewardTaken()) {
        onBookmarkClick(BOOKMARK_REWARD);
        for (const BookmarkButton& bookmark : bookmarks)
            bookmark.button->setTouchable(false);
        return;
    }
    UserSettings& settings = *Game::getUser()->getSettings();
    if (settings.isLeaguesShowed())
        return onBookmarkClick(BOOKMARK_TASKS);
    log("Threshold rewards is absent");
    settings.saveLeaguesShowed(true);
    if (Game::getUser()->getSchedules()->getFirstActiveSchedule())
        onBookmarkClick(BOOKMARK_LEAGUES);
}

// Time

void TournamentWindow::updateDescription()
{
    const uint32_t left = racing ? racing->getTimeLeft() : 0;
    // These say themselves what to do.
    const OrderWindowLayout* page = &pageOf(currentBookmark);
    const bool isTold = page == rewardPage.get() || page == petsPage.get() || page == noRacePage.get();
    part("top")->setVisible(left > 0);
    part("txt_desc")->setVisible(left > 0 && !isTold);
    part("txt_desc2")->setVisible(left == 0 && currentBookmark == BOOKMARK_RACING);
    part<ClipText>("top.txt_timer")->setShrinkingText(TextFormating::getNumericTime(int(left)));
    part<ClipText>("top.txt_stars")->setShrinkingText(std::to_string(racing ? racing->getScore() : 0));
}

// A race that is over has no time to count.
void TournamentWindow::updateTimer()
{
    updateDescription();
    const auto listener = Callback(this, &TournamentWindow::onTimer);
    if (racing && racing->getTimeLeft() == 0)
        EventController::removeEventListener(GameTimer::getTimer(), Timer::TIMER, listener);
    else
        EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER, listener);
}

void TournamentWindow::onTimer()
{
    updateDescription();
    const bool isOver = racing && racing->getTimeLeft() == 0;
    if (!isOver && !Game::getUser()->getCommunityId().empty())
        return;
    EventController::removeEventListener(GameTimer::getTimer(), Timer::TIMER,
                                         Callback(this, &TournamentWindow::onTimer));
    hide();
    if (isOver)
        GlobalRacing::showRacingWindow();
}

}
