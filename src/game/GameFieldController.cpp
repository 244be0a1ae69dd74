#include "game/GameFieldController.h"

#include "controllers/TutorController.h"
#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "game/FieldChange.h"
#include "game/GameStats.h"
#include "game/area/AreaContainer.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/gameObjects/GameColorObject.h"
#include "global/Cheats.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "gui/components/CommonWindow.h"
#include "gui/containers/GameContainer.h"
#include "gui/hud/boostsPanel/BoostsPanel.h"
#include "gui/hud/targetsPanel/TargetsPanel.h"
#include "gui/windows/events/GameEventDropDiamondsWindow.h"
#include "gui/windows/events/GameEventDropForLevelWindow.h"
#include "otherutils/EventController.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "userData/UserData.h"
#include "userData/offers/UserOfferDiamonds.h"
#include "userData/offers/UserOffers.h"

// The beginning of a level and its turns.

namespace quenbrook {

namespace {

constexpr int MAX_DELAY = 10;
constexpr int FEW_MOVES = 5;
// Seconds
constexpr double DELAY = 0.4;
constexpr double AFTER_SPECIALS = 1;
constexpr double NEXT_MOVES = 0.5;

const PerRun<Ref<GameFieldController>> instance;

}

GameFieldController* GameFieldController::getInstance()
{
    return instance->get();
}

GameFieldController* GameFieldController::startGame(const LevelStart& start, GameContainer& container)
{
    return *instance ? nullptr : setInstance(make<GameFieldController>(start, &container));
}

GameFieldController* GameFieldController::setInstance(Ref<GameFieldController> controller)
{
    *instance = std::move(controller);
    return instance->get();
}

void GameFieldController::finishGame()
{
    if (Ref<GameFieldController> ended = std::exchange(*instance, nullptr))
        ended->dispose();
}

GameFieldController::GameFieldController(const LevelStart& start, GameContainer* container)
    : container(container),
      userMap(start.userMap),
      userMonster(start.userMonster),
      level(start.level->copy()),
      startBoosts(start.boosts),
      fromEditor(start.fromEditor),
      fromTestLevels(start.fromTestLevels),
      delaysCount(MAX_DELAY)
{
}

GameFieldController::~GameFieldController() = default;

void GameFieldController::onMade()
{
    Disposable::onMade();
    create();
}

void GameFieldController::dispose()
{
    if (!isDisposed() && canvas) {
        putBoostBack();
        canvas->free();
    }
    state.pass(LevelPhase::OVER);
    turnLock.release();
    Disposable::dispose();
}

void GameFieldController::create()
{
    if (userMap)
        *AreaContainer::lastUserMap = userMap;
    if (userMonster)
        *AreaContainer::lastMonster = userMonster;
    if (Cheats* console = Game::getCheats())
        console->updateLastLevel(*level);
    stats = make<GameStats>(*level);
    canvas = make<GameFieldCanvas>(*this);
    listenToOffersAndShop();
}

void GameFieldController::listenToOffersAndShop()
{
    auto onBuy = [this](Event& event) { stats->onBuyItem(*event.dataAs<Ref<Item>>()); };
    EventController::addEventListener(Game::getInstance(), UserDataEvent::ITEM_BOUGHT, Callback(this, onBuy));
    auto* diamonds =
        dynamic_cast<UserOfferDiamonds*>(Game::getUser()->getOffers()->getByType(UserOfferType::DIAMONDS));
    if (diamonds && diamonds->isAvailable())
        userOfferDiamonds = Ref(diamonds);
}

BoostsPanel* GameFieldController::boostsPanel() const
{
    return container ? container->getBoostsPanel() : nullptr;
}

TargetsPanel* GameFieldController::targetsPanel() const
{
    return container ? container->getTargetsPanel() : nullptr;
}

bool GameFieldController::pass(LevelPhase next)
{
    if (!state.pass(next))
        return false;
    turnLock.release();
    if (state.isFinished())
        putBoostBack();
    state.isBoardOpen() ? canvas->unlock() : canvas->lock();
    if (BoostsPanel* panel = boostsPanel())
        state.isPanelOpen() ? panel->unlock() : panel->lock();
    // Each belongs to the moment in which it was opened.
    if (exitWindow.alive() && !state.canLeave())
        exitWindow->hide();
    if (boostShop.alive())
        boostShop->hide();
    return true;
}

bool GameFieldController::isMoveAwaited() const
{
    return state.is(LevelPhase::IDLE) && !canvas->isLocked();
}

void GameFieldController::onStart()
{
    pass(LevelPhase::MOVING);
    canvas->start();
    applyStartBoosts();
    Game::getTutorControlelr()->onLevelStart(*this);
    showEventNotices();
}

void GameFieldController::applyStartBoosts()
{
    const Items& items = *Game::getStaticData()->getItems();
    std::vector<Ref<Item>> moves;
    double delay = 0;
    for (const Ref<Item>& boost : startBoosts) {
        stats->onBoostUse(*boost);
        Game::getSoundController()->boostStartUse(*boost);
        if (boost == items.getBoostStartColorRemove()) {
            canvas->generateColorRemoveObject(1);
            delay = AFTER_SPECIALS;
        } else if (boost == items.getBoostStartBomb9()) {
            canvas->generateBomb9Object(1);
            delay = AFTER_SPECIALS;
        } else if (boost->getType() == Item::ADD_MOVES)
            moves.push_back(boost);
    }
    for (int i = 0; i < static_cast<int>(moves.size()); ++i)
        after(delay + i * NEXT_MOVES, Callback(this, [this, i, item = moves[static_cast<size_t>(i)]] {
                  canvas->applyStartBoostMoves(*item, {}, i);
              }));
}

void GameFieldController::showEventNotices()
{
    if (const ItemCounts& items = container->getOneTryEventItems(); !items.empty())
        GameEventDropForLevelWindow::of(items);
    if (userOfferDiamonds && userOfferDiamonds->getDiamondsHave() == 0 && !userMonster)
        GameEventDropDiamondsWindow::of(*userOfferDiamonds);
}

bool GameFieldController::isAllTargetsCompleted() const
{
    return stats->isTargetsCompleteWithCollecting(canvas->getCollectingCount());
}

bool GameFieldController::needShowHelper() const
{
    return stats->getMovesLeft() == FEW_MOVES;
}

void GameFieldController::onUserMove(const FieldChange& change)
{
    if (!isMoveAwaited())
        return;
    pass(LevelPhase::MOVING);
    canvas->userMove(change.getSwaped());
}

void GameFieldController::onTurnStart()
{
    // The player may have left while two pieces changed places. Nobody would end this turn.
    if (state.isFinished())
        return;
    pass(LevelPhase::MOVING);
    turnLock = Game::touchLock();
    stats->onMoveStart();
    if (TargetsPanel* panel = targetsPanel())
        panel->updateMoves();
}

void GameFieldController::onTurnFinish()
{
    canvas->setDestroyedComboCount(0);
    if (state.isFinished())
        return;
    stats->onMoveFinish();
    // Bought moves that are still on their way would be missed.
    if (!state.is(LevelPhase::REFILL))
        goOn();
}

void GameFieldController::goOn()
{
    if (!isAllTargetsCompleted() && stats->getMovesLeft() > 0) {
        pass(LevelPhase::IDLE);
        return;
    }
    pass(LevelPhase::LANDING);
    if (canvas->getCollectingCount().empty())
        checkFinish();
    else
        delayFinish();
}

// The targets come first: the last move may complete them. So may pieces for which nobody waits any longer.
void GameFieldController::checkFinish()
{
    if (!state.is(LevelPhase::IDLE) && !state.is(LevelPhase::LANDING))
        return;
    if (isAllTargetsCompleted())
        onPreWin();
    else if (stats->getMovesLeft() == 0)
        onPrelose();
    else
        // A tester has given more of them meanwhile.
        pass(LevelPhase::IDLE);
}

void GameFieldController::delayFinish(bool isMegaBoom)
{
    if (delaysCount == 0)
        delaysCount = MAX_DELAY;
    const int left = --delaysCount;
    log(std::string("[delayFinish] isMegaBoom ") + (isMegaBoom ? "true" : "false") +
        " delaysCount = " + std::to_string(left));
    auto decide = [=, this] {
        if (!canvas->getCollectingCount().empty() && left > 0)
            return delayFinish(isMegaBoom);
        isMegaBoom ? onWinCollectComplete() : checkFinish();
    };
    after(DELAY, Callback(this, decide));
}

void GameFieldController::onCollect(GameObject& object)
{
    stats->onCollect(object);
    TargetsPanel* panel = targetsPanel();
    if (!panel)
        return;
    if (level->getTargets().isObjectNeeded(object.getType()))
        panel->updateObjectCount(object.getType());
    if (auto* colored = dynamic_cast<GameColorObject*>(&object); colored && colored->isDiamond())
        panel->updateDiamondsCount();
}

void GameFieldController::addScore(int score)
{
    stats->addScore(score);
    if (container)
        container->setScoreText(stats->getScore());
    if (TargetsPanel* panel = targetsPanel())
        panel->updateScore();
}

Point GameFieldController::getCollectTargetPoint(const GameObject& object) const
{
    TargetsPanel* panel = targetsPanel();
    return panel ? panel->getCollectTargetPoint(object) : Point();
}

}
