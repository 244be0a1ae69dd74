/*
 * Decides which window a player sees around a race. When a race is over, showRacingWindow lets
 * showResults go first, which asks the server for the results or opens the rewards; the tournament
 * window opens only when that has nothing left to do. The marks for counted results and taken
 * rewards carry the state from one step to the next.
 */
#include "core/Game.h"
#include "global/logs/Log.h"
#include "gui/windows/tournament/RacingResultRewardWindow.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "social/Queries.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/community/UserCommunity.h"
#include "userData/racing/GlobalRacing.h"
#include "userData/racing/RacingSchedules.h"

// From one race to the next: the results of one that is over, their rewards, and only then the window of the
// next.

namespace quenbrook {

void GlobalRacing::showRacingWindow(bool forTakePrize)
{
    const UserData& user = *Game::getUser();
    if (!user.getUserCommunity()->getCommunity())
        return;
    GlobalRacing& racing = *user.getGlobalRacing();
    const Ref<RacingCommunity> mine(racing.getMyRacing());
    // getPrize comes here with forTakePrize set; without that exception showResults would call
    // getPrize again, and the two would go round without end.
    if (mine && !forTakePrize && mine->getTimeLeft() == 0 && racing.showResults(*mine))
        return;
    const RacingSchedules& schedules = *user.getSchedules();
    if (!mine && !schedules.getFirstActiveSchedule() && !schedules.getNearestSchedule())
        log("no race runs, and none is to come");
    TournamentWindow::of(forTakePrize);
}

// True means that something else is being shown or asked for, so the caller must not open its
// window.
bool GlobalRacing::showResults(RacingCommunity& mine)
{
    if (!mine.isCounted()) {
        generateReward();
        return true;
    }
    if (mine.isResultRewardTaken() && mine.isThresholdsRewardTaken())
        return false;
    if (mine.hasRewardToTake()) {
        getPrize();
        return true;
    }
    if (!mine.isResultRewardTaken()) {
        generateReward();
        return true;
    }
    // Here the result reward is taken and no threshold rewards have been told, so the mark is set
    // to let the next call through at once.
    mine.setThresholdsRewardTaken(true);
    return false;
}

void GlobalRacing::generateReward()
{
    const Ref<RacingCommunity> mine(getMyRacing());
    if (!mine)
        return;
    UserSettings& settings = *Game::getUser()->getSettings();
    // Clearing the mark lets checkOnStart show a later race once to a player who hasn't joined it.
    if (settings.wasRacingShowed())
        settings.saveRacingWasShowed(false);
    // For a player who wasn't active the server isn't asked. Once these marks are set showResults
    // returns false, so the call below goes on to the tournament window.
    if (!mine->isActiveParticipant(Game::getUser()->getUid())) {
        mine->setCounted(true);
        mine->setResultRewardTaken(true);
        return showRacingWindow();
    }
    getReward(GENERATE_REWARD, "", Callback(this, [this](const Value& reply) {
                  if (!reply["error"].isSet())
                      getPrize();
              }));
    // The window shows them after each race.
    settings.saveLeaguesShowed(false);
}

void GlobalRacing::getPrize() const
{
    const RacingCommunity* mine = getMyRacing();
    if (!mine || !Game::isLoaded())
        return;
    // Once the result reward is taken only threshold rewards can be left, and the tournament
    // window opens for them.
    if (mine->getResultReward() && mine->isResultRewardTaken())
        showRacingWindow(true);
    else
        RacingResultRewardWindow::of();
}

bool GlobalRacing::checkOnStart()
{
    if (!Game::isLoaded())
        return false;
    const UserData& user = *Game::getUser();
    const Ref<RacingCommunity> mine(getMyRacing());
    if (mine && mine->getTimeLeft() == 0 && mine->hasRewardToTake()) {
        showRacingWindow();
        return true;
    }
    // A running race that the player isn't active in is shown here once; after that the saved mark
    // leaves it to the schedule check below.
    if (mine && mine->getTimeLeft() > 0 && !mine->isActiveParticipant(user.getUid()) &&
        !user.getSettings()->wasRacingShowed()) {
        showRacingWindow();
        user.getSettings()->saveRacingWasShowed(true);
        return true;
    }
    if (!user.getSchedules()->getFirstActiveSchedule())
        return false;
    showRacingWindow();
    return true;
}

void GlobalRacing::takeInitRace(int animalId, OnReply callback)
{
    // Without an active schedule nothing is sent, and the callback isn't called.
    const RacingSchedule* schedule = Game::getUser()->getSchedules()->getFirstActiveSchedule();
    if (!schedule)
        return;
    UserSettings& settings = *Game::getUser()->getSettings();
    settings.forgetRacingPositions();
    settings.saveNearestNotifyTaskId(0);
    Queries::racingInit(Value(schedule->getId()).toInt(), animalId, std::move(callback));
}

}
