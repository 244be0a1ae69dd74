#include "core/Game.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/pvp/PVPFightController.h"
#include "game/pvp/PVPReward.h"
#include "global/AMF.h"
#include "global/controllers/MainController.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/pvp/PVPLoseWindow.h"
#include "gui/windows/pvp/PVPWinWindow.h"
#include "localization/Localization.h"
#include "social/Queries.h"
#include "staticData/items/Item.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/pvp/UserPVPData.h"

#include <algorithm>

// Who won, and the way back to the league.

namespace quenbrook {

namespace {

constexpr int TIE_BONUS = 10;

int currentStep()
{
    return Game::getUser()->getPVP()->getCurrentStep();
}

void leave(bool isWon, int stepBefore, Callback<> onArrived = {})
{
    Game::getMainContainer()->toPVP({.win = isWon,
                                     .needJoin = false,
                                     .wasState = stepBefore,
                                     .curState = currentStep(),
                                     .callback = std::move(onArrived)});
}

}

void PVPFightController::decide(bool canGoOn)
{
    const Result result = {getMyCurrentScore(), getFoeCurrentScore(), currentStep()};
    if (stats->getResult() == GameStats::RESULT_EXIT) {
        score = 0;
        stats->setScore(0);
        return lose({0, result.foeScore, result.stepBefore});
    }
    if (result.myScore >= result.foeScore)
        return win(result);
    if (canGoOn)
        return offerMoves(result);
    lose(result);
}

void PVPFightController::offerMoves(const Result& result)
{
    Game::getMainController()->showGameTargetsFailWindowOFPVP(
        result.myScore, result.foeScore, getFoe(), *stats, Callback(this, &PVPFightController::onMovesBought),
        Callback(this, [this, result] { lose(result); }));
}

void PVPFightController::onMovesBought(Item& item, int count)
{
    movesLeft += count * item.getValue();
    GameFieldController::getInstance()->onMoveAdd(item, count, false);
}

// The counters and the windows of new levels wait until the reward is shown.
void PVPFightController::win(const Result& result)
{
    Game::getUser()->setDispatchUpdate(false);
    UserData::LEVELUP_POPUP_DISABLE();
    report(result, Callback(this, [this, result](const Value& reply) { onWinReported(result, reply); }));
}

void PVPFightController::lose(const Result& result)
{
    report(result, Callback(this, [this, result] {
               PVPLoseWindow::of(result.myScore, result.foeScore, getFoe(),
                                 Callback([step = result.stepBefore] { leave(false, step); }));
           }));
}

void PVPFightController::report(const Result& result, Callback<const Value&> onReply)
{
    if (GameFieldController* level = GameFieldController::getInstance())
        level->onReport();
    GameStats::onFinish();
    if (!std::ranges::count(allStats, stats))
        allStats.push_back(stats);
    if (result.myScore == result.foeScore)
        score += TIE_BONUS;
    std::vector<Value> reports;
    for (const Ref<GameStats>& level : allStats)
        reports.push_back(level->getServerStats());
    Queries::pvpFinishGame(
        {.score = getMyCurrentScore(),
         .foeScore = result.foeScore,
         .lastLevelIndex = ringIndex(),
         .stats = std::move(reports)},
        Callback(this, [this, onReply](const Value& reply) { onReported(reply, onReply); }));
}

void PVPFightController::onReported(const Value& reply, const Callback<const Value&>& onReply)
{
    if (reply["error"].isSet())
        return onRefused();
    UserAds& ads = *Game::getUser()->getAds();
    const bool isLost = getMyCurrentScore() < getFoeCurrentScore();
    ads.showAd(isLost ? UserAdType::LOSE_LEVEL_PVP : UserAdType::WIN_LEVEL_PVP);
    ads.showAd(UserAdType::FINISH_LEVEL_PVP);
    onReply(reply);
}

// Nothing was won or lost then.
void PVPFightController::onRefused()
{
    Game::getUser()->setDispatchUpdate(true);
    // That message leads to a new start.
    if (*AMF::wasSskError)
        return;
    Game::getMainContainer()->toPVP(
        {.callback = Callback([] { InfoWindow::ofOk($("error_"), $("serverNotAvailable")); })});
}

void PVPFightController::onWinReported(const Result& result, const Value& reply)
{
    const Value league = reply["user"]["league"];
    const int multiplier = league["st_mul"].isPresent() ? league["st_mul"].toInt() : 1;
    const PVPReward reward(result.stepBefore, reply);
    PVPWinWindow::of(league["score"].toInt(), multiplier, getMyCurrentScore(), result.foeScore, getFoe(),
                     Callback([reward] {
                         leave(true, reward.getStepBefore(), Callback([reward] { reward.present(); }));
                     }));
}

}
