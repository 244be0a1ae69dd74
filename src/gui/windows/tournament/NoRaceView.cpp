#include "gui/windows/tournament/NoRaceView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameTimer.h"
#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "otherutils/EventController.h"
#include "otherutils/TextFormating.h"
#include "platform/runtime/Timer.h"
#include "userData/UserData.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/racing/RacingSchedules.h"

namespace quenbrook {

namespace {

constexpr int BAKER = 7;
constexpr double START_WIDTH = 300;
constexpr double START_SCALE = 1.3;

// Names the discipline where there is one to prepare a pet for.
std::string textFor(const RacingSchedule& schedule, const char* key, const char* keyWithType)
{
    if (!Settings::ANIMAL_UPGRADER_IS_AVAILABLE || Game::getUser()->getGlobalRacing()->getTypeId() == 0)
        return $(key);
    return $(keyWithType, $("race_type_" + std::to_string(schedule.getTypeId()) + "_genitive"));
}

}

NoRaceView::NoRaceView(Ref<Clip> container, TournamentWindow& window)
    : OrderWindowLayout(std::move(container)), window(&window)
{
}

NoRaceView::~NoRaceView() = default;

void NoRaceView::onMade()
{
    OrderWindowLayout::onMade();
    startButton =
        Ref(&putButton("btn", "racing_plug_run", CommonButtonType::GREEN, [this] { onStartClick(); }));
    startButton->setWidth(START_WIDTH);
    startButton->alignContentByWidth();
    startButton->setScale(START_SCALE);
}

void NoRaceView::onSelect()
{
    const Ref<Clip> pers = part<Clip>("pers");
    if (pers->numChildren() == 0)
        pers->addChild(Settings::getPersonMovie(BAKER, 2, true));
    startButton->setVisible(false);
    waitFor({});

    const UserData& user = *Game::getUser();
    const RacingCommunity* racing = user.getGlobalRacing()->getMyRacing();
    if (user.getCommunityId().empty())
        tell($("racing_plug_desc_without_community"));
    else if (!racing ||
             (racing->isCounted() && (!racing->getThresholdReward() || racing->isThresholdsRewardTaken())))
        tellBetweenRaces();
    else
        tellInRace(*racing);
}

void NoRaceView::tell(const std::string& text)
{
    part<ClipText>("text")->setShrinkingText(text);
}

void NoRaceView::tellBetweenRaces()
{
    const RacingSchedules& schedules = *Game::getUser()->getSchedules();
    if (const RacingSchedule* open = schedules.getFirstActiveSchedule()) {
        tell(textFor(*open, "racing_plug_desc_started", "racing_plug_desc_started_type"));
        startButton->setVisible(true);
        return;
    }
    const Ref<RacingSchedule> next(schedules.getNearestSchedule());
    if (!next)
        return tell($("racing_plug_desc_without_racing"));
    tell(textFor(*next, "racing_plug_desc_time_left", "racing_plug_type_desc_time_left"));
    waitFor(next);
}

void NoRaceView::tellInRace(const RacingCommunity& racing)
{
    if (!racing.getUser(Game::getUser()->getUid())) {
        tell($("racing_plug_desc_late_comin"));
        return waitFor(Ref(Game::getUser()->getSchedules()->getNearestSchedule()));
    }
    if (racing.getThresholdReward() && !racing.isThresholdsRewardTaken())
        tell($("racing_plug_desc_racing_finished_reward"));
}

// The way into the race

void NoRaceView::onStartClick()
{
    if (!Settings::ANIMAL_UPGRADER_IS_AVAILABLE)
        return init(1);
    window->showPetChoose().then(Callback(this, &NoRaceView::init));
}

void NoRaceView::init(int animalId)
{
    GlobalRacing::takeInitRace(animalId, Callback(this, [this] {
                                   window->onRaceUpdate();
                                   window->toTasks();
                               }));
}

// Waiting for the next one

void NoRaceView::waitFor(Ref<RacingSchedule> schedule)
{
    nearestSchedule = std::move(schedule);
    part("time")->setVisible(nearestSchedule != nullptr);
    const auto listener = Callback(this, &NoRaceView::onWaitNewRacing);
    EventController::removeEventListener(GameTimer::getTimer(), Timer::TIMER, listener);
    if (!nearestSchedule)
        return;
    EventController::addEventListener(GameTimer::getTimer(), Timer::TIMER, listener);
    onWaitNewRacing();
}

void NoRaceView::onWaitNewRacing()
{
    const uint32_t left = nearestSchedule->getTimeForStart();
    part<ClipText>("time")->setShrinkingText(TextFormating::getNumericTime(int(left)));
    if (left > 0)
        return;
    waitFor({});
    window->onRaceUpdate();
}

}
