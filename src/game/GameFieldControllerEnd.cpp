#include "controllers/OffersController.h"
#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipAnim.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "global/AMF.h"
#include "global/controllers/MainController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "gui/components/SkipMegaBoomText.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/targetsPanel/TargetsPanel.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/LoaderWindow.h"
#include "gui/windows/events/GameEventDropForLevelWinWindow.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameLoseWindow2.h"
#include "gui/windows/gameWindows/GameWinRibbon.h"
#include "gui/windows/gameWindows/LevelExitWindow2.h"
#include "localization/Localization.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Queries.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/monsters/Monster.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"
#include "userData/items/UserItems.h"
#include "userData/monsters/UserMonsters.h"

// How a level ends, and what goes on after that.

namespace quenbrook {

namespace {

// Seconds
constexpr double NEXT_MOVES = 0.5;

void showAdverts(const UserAdType& result)
{
    UserAds& ads = *Game::getUser()->getAds();
    ads.showAd(result);
    ads.showAd(UserAdType::FINISH_LEVEL);
}

ItemCounts lootIn(const Value& reply)
{
    ItemCounts found = UserItems::getDroppedItemsForWindowFromServer(reply, "MonsterOutWindow");
    return found.empty() ? UserItems::getDroppedItemsFromServer(reply) : found;
}

}

void GameFieldController::freeSkipButton()
{
    if (SkipMegaBoomText* button = canvas->getSkipMegaBoomText())
        button->free();
}

bool GameFieldController::leaveToEditor()
{
    if (fromEditor)
        Game::getMainContainer()->toEditor(stats.get());
    return fromEditor;
}

void GameFieldController::onPreWin()
{
    if (!pass(LevelPhase::WON))
        return;
    LoaderWindow::show();
    stats->onPreWin();
    GameWinRibbon::of(*level, Callback(this, &GameFieldController::winAnimation));
}

bool GameFieldController::isMegaBoomNeed() const
{
    return stats->isTargetsComplete() && stats->getMovesLeft() > 0;
}

void GameFieldController::winAnimation()
{
    if (isMegaBoomNeed())
        canvas->megaBoomInit(Callback(this, &GameFieldController::onWinCollectComplete));
    else
        onWinCollectComplete();
}

// The player may have skipped the blast, whose own end comes later.
void GameFieldController::onWinCollectComplete()
{
    if (!pass(LevelPhase::OVER))
        return;
    freeSkipButton();
    LoaderWindow::hide();
    onWin();
}

void GameFieldController::onWin()
{
    if (leaveToEditor())
        return;
    stats->setResult(GameStats::RESULT_WIN);
    if (fromTestLevels)
        return afterServer({});
    UserData::LEVELUP_POPUP_DISABLE();
    report(Callback(this, &GameFieldController::onWinReported));
}

void GameFieldController::report(Callback<const Value&> onReply)
{
    // The window of a monster's reward gives what its reply brings.
    const bool isForMonster = userMonster && stats->getResult() == GameStats::RESULT_WIN;
    auto query = isForMonster ? &Queries::gameEndRaw : &Queries::gameEnd;
    query(userMap.get(), userMonster.get(), container->getOfferId(), *stats, std::move(onReply));
}

void GameFieldController::onWinReported(const Value& reply)
{
    isReported = true;
    if (reply["error"].isSet())
        return onWinRefused();
    if (userMonster) {
        Game::getUser()->getMonsters()->onKillMonster(*userMonster);
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::MONSTER_UPDATED, userMonster));
    }
    afterServer(reply);
}

// Nothing was won then, so no prize may be shown.
void GameFieldController::onWinRefused()
{
    // That message leads to a new start.
    if (!*AMF::wasSskError)
        finish(true, Callback([] { InfoWindow::ofOk($("error_"), $("serverNotAvailable")); }));
}

void GameFieldController::afterServer(const Value& reply)
{
    showAdverts(UserAdType::WIN_LEVEL);
    if (userMonster)
        finishMonster(reply);
    else if (userMap)
        Game::getMainController()->showGameWinWindow(*userMap, *stats, reply,
                                                     Callback(this, [this] { finish(false); }));
    else
        finish(false);
}

// What its window changes waits until the map is back. The loot is in the counts of all replies from now on,
// so it is held back at once.
void GameFieldController::finishMonster(const Value& reply)
{
    const ItemCounts loot = lootIn(reply);
    const Value later = reply["user"], now = Value::record();
    for (const char* part : {"action", "items"})
        if (const Value change = later[part]; change.isPresent()) {
            now.set(part, change);
            later.remove(part);
        }
    Game::getUser()->changeUserDataFromServer(Value::record({{"user", now}, {"drop", reply["drop"]}}));
    reply.set("drop", Value::record({{"item", reply["drop"]["item"]}}));
    // This level is gone by then.
    finish(false, Callback([monster = Ref(userMonster->getMonster()), loot, reply] {
               Game::getMainController()->showMonsterOutWindow(*monster, loot, reply);
           }));
}

void GameFieldController::finish(bool lose, Callback<> onComplete)
{
    GameStats::onFinish();
    if (const ItemCounts& items = container->getOneTryEventItems(); !lose && !items.empty())
        GameEventDropForLevelWinWindow::addWindow(items);
    Game::getMainContainer()->toArea(nullptr, {.wasWin = !lose, .callback = std::move(onComplete)});
}

void GameFieldController::onPrelose()
{
    if (pass(LevelPhase::RESCUE) && !leaveToEditor())
        showFailWindow(false);
}

void GameFieldController::onBombBoom()
{
    if (!pass(LevelPhase::RESCUE))
        return;
    LoaderWindow::hide();
    if (!leaveToEditor())
        showFailWindow(true);
}

void GameFieldController::showFailWindow(bool timers)
{
    auto goOn = [=, this](Item& item, int count) {
        if (timers)
            onBombsDelayed(item);
        else
            onMoveAdd(item, count, item.getValue() > 1);
    };
    auto giveUp = [=, this] {
        stats->setResult(timers ? GameStats::RESULT_LOSE_BOMBS : GameStats::RESULT_LOSE_MOVES);
        onLose(false, timers);
    };
    Game::getMainController()->showGameTargetsFailWindow(userMap.get(), userMonster.get(), *stats, timers,
                                                         wasSocialRequest, Callback(this, goOn),
                                                         Callback(this, giveUp));
}

void GameFieldController::onRescue(Item& item)
{
    // Moves that an advert brought are no purchase.
    if (&item != Game::getStaticData()->getItems()->getAddMovesForAd())
        GameStats::addFailCount();
    wasSocialRequest = true;
    Game::getSoundController()->playMusic();
}

void GameFieldController::onBombsDelayed(Item& item)
{
    if (!pass(LevelPhase::MOVING))
        return;
    onRescue(item);
    stats->setScore(std::max(stats->getScore(), stats->getMaxScore()));
    if (TargetsPanel* panel = targetsPanel())
        panel->updateScore();
    // Ends the turn in which the bomb went off. That may have been the last one.
    canvas->onTimerBoombsBoostUse(item);
}

void GameFieldController::onMoveAdd(Item& item, int count, bool increaseStars)
{
    if (!pass(LevelPhase::REFILL))
        return;
    onRescue(item);
    if (increaseStars)
        stats->setScore(stats->getMaxScore());
    flyMoves(item, count);
}

// One after the other. The level goes on with the last one.
void GameFieldController::flyMoves(Item& item, int count)
{
    auto land = [this, left = count]() mutable {
        if (TargetsPanel* panel = targetsPanel())
            panel->updateScore();
        if (--left == 0 && state.is(LevelPhase::REFILL))
            goOn();
    };
    const Callback<> onLanded = Callback(this, land);
    for (int i = 0; i < count; ++i) {
        auto fly = [=, this, item = Ref(&item)] {
            stats->onBoostUse(*item);
            log("apply moves boosts");
            canvas->applyStartBoostMoves(*item, onLanded, i);
        };
        i == 0 ? fly() : void(after(i * NEXT_MOVES, Callback(this, fly)));
    }
}

void GameFieldController::onExit()
{
    // Either window may still be loading its picture.
    if (!state.canLeave() || exitWindow.alive() || boostShop.alive())
        return;
    auto leave = [this] {
        if (!state.canLeave())
            return;
        stats->setResult(GameStats::RESULT_EXIT);
        onLose(true, false);
    };
    exitWindow = LevelExitWindow2::of(userMap.get(), userMonster.get(), Callback(this, leave), {});
}

void GameFieldController::onLose(bool, bool onTimers)
{
    if (!pass(LevelPhase::OVER) || leaveToEditor())
        return;
    if (!userMap && !userMonster)
        return finish(true);
    report(Callback(this, [=, this](const Value& reply) { onLoseReported(reply, onTimers); }));
}

void GameFieldController::onLoseReported(const Value& reply, bool onTimers)
{
    showAdverts(UserAdType::LOSE_LEVEL);
    auto close = [this] {
        finish(true);
        Game::getOffersController()->onLose(userMap.get());
    };
    GameLoseWindow2::of(userMap.get(), userMonster.get(), *stats, onTimers, Callback(this, close),
                        Callback(this, &GameFieldController::playAgain));
}

void GameFieldController::playAgain()
{
    finish(true);
    // This level is gone by then.
    auto reopen = [userMap = userMap, userMonster = userMonster] {
        MainController& game = *Game::getMainController();
        if (userMonster)
            game.monsterInfo(*userMonster, GameEnterWindow2::getTask(), {.replayClick = true});
        else if (!userMap->getOffer())
            game.toMap(*userMap, userMap->getMode(), GameEnterWindow2::getTask(), {.replayClick = true});
    };
    const Callback<> toMap = Callback(reopen);
    if (!Game::getOffersController()->onLose(userMap.get(), toMap))
        toMap();
}

void GameFieldController::testWin(bool needSb)
{
    stats->onTestWin(needSb);
    if (stats->getStars() < 1)
        stats->setScore(level->getTargets().getStars()[1]);
    // In a turn its end finds the targets complete.
    onPreWin();
}

void GameFieldController::testLose()
{
    if (!state.is(LevelPhase::MOVING))
        onPrelose();
}

}
