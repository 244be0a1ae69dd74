#include "game/pvp/PVPGameFieldController.h"

#include "core/Game.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/pvp/PVPFightController.h"
#include "gui/containers/GameContainer.h"
#include "gui/hud/PVPProgressPanel.h"
#include "gui/hud/boostsPanel/BoostsPanel.h"
#include "gui/hud/targetsPanel/TargetsPanel.h"
#include "gui/windows/LoaderWindow.h"
#include "platform/display/Stage.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

constexpr int FEW_MOVES = 5;
// Seconds
constexpr double LEAVE = 0.5;

}

GameFieldController* PVPGameFieldController::startGame(PVPFightController& fight, GameContainer& container)
{
    return getInstance() ? nullptr : setInstance(make<PVPGameFieldController>(fight, container));
}

PVPGameFieldController::PVPGameFieldController(PVPFightController& fight, GameContainer& container)
    : GameFieldController({.level = Ref(fight.getCurrentLevel()), .boosts = fight.getStartBoosts()},
                          &container),
      fight(&fight)
{
}

PVPGameFieldController::~PVPGameFieldController() = default;

void PVPGameFieldController::create()
{
    stats = make<GameStats>(*getLevel(), true);
    stats->setMoves(fight->getMovesLeft());
    if (Item* boost = fight->getAdBoost())
        stats->addAdBoost(*boost);
    canvas = make<GameFieldCanvas>(*this);
}

int PVPGameFieldController::getScoreMult() const
{
    return fight->getMyCurrentMult();
}

int PVPGameFieldController::getFightMoves() const
{
    return fight->getFightData().getMoves();
}

bool PVPGameFieldController::needShowHelper() const
{
    return fight->getMovesLeftForCurrentLevel() == FEW_MOVES;
}

void PVPGameFieldController::onStart()
{
    GameFieldController::onStart();
    getContainer()->getPvpProgressPanel()->updateFoeScore();
    getContainer()->getPvpProgressPanel()->playStartAnimation();
}

void PVPGameFieldController::onTurnStart()
{
    GameFieldController::onTurnStart();
    fight->onMoveStart();
}

void PVPGameFieldController::onTurnFinish()
{
    GameFieldController::onTurnFinish();
    fight->onMoveFinish();
}

void PVPGameFieldController::addScore(int score)
{
    GameFieldController::addScore(score);
    if (PVPProgressPanel* panel = getContainer()->getPvpProgressPanel())
        panel->updateMyScore();
}

// Neither ribbon nor bonus blast: the next level waits.
void PVPGameFieldController::onPreWin()
{
    if (!pass(LevelPhase::WON))
        return;
    stats->onPreWin();
    onWin();
}

void PVPGameFieldController::onWin()
{
    stats->setResult(GameStats::RESULT_WIN);
    const GameContainer& screen = *getContainer();
    tween(screen.getBoostsPanel(), LEAVE).alpha(0).start();
    tween(screen.getPvpProgressPanel(), LEAVE).alpha(0).start();
    tween(screen.getTargetsPanel(), LEAVE).alpha(0).start();
    tween(screen.getContent(), LEAVE)
        .y(Game::getStage()->stageHeight())
        .ease(backIn())
        .onComplete(Callback(this, [this] { finish(false); }))
        .start();
}

// Whoever is behind may buy more moves.
void PVPGameFieldController::onPrelose()
{
    if (pass(LevelPhase::RESCUE))
        end(GameStats::RESULT_LOSE_MOVES);
}

void PVPGameFieldController::onBombBoom()
{
    if (isFinished())
        return;
    LoaderWindow::hide();
    onLose(false, true);
}

void PVPGameFieldController::onLose(bool onExit, bool onTimers)
{
    if (!pass(LevelPhase::OVER))
        return;
    if (onExit)
        stats->setMoves(0);
    const int ending = onTimers ? GameStats::RESULT_LOSE_BOMBS : GameStats::RESULT_LOSE_MOVES;
    end(onExit ? GameStats::RESULT_EXIT : ending);
}

void PVPGameFieldController::end(int result)
{
    // A bomb or a dead board cuts the last move short: the report must hold what it brought.
    stats->onMoveFinish();
    stats->setResult(result);
    finish(true);
}

void PVPGameFieldController::finish(bool lose, Callback<>)
{
    if (lose)
        fight->onLose();
    else
        fight->onWinCurrentLevel();
}

void PVPGameFieldController::testWin(bool)
{
    onPreWin();
}

void PVPGameFieldController::testLose()
{
    stats->setMoves(0);
    GameFieldController::testLose();
}

}
