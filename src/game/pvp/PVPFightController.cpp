#include "game/pvp/PVPFightController.h"

#include "core/Game.h"
#include "core/controllers/SoundController.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "gui/containers/GameContainer.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/PVPProgressPanel.h"

#include <algorithm>

// The levels of a duel and its totals.

namespace quenbrook {

PVPFightController::PVPFightController(Ref<PVPFightData> fightData, std::vector<Ref<Item>> startBoosts,
                                       Ref<Item> adBoost)
    : fightData(std::move(fightData)), startBoosts(std::move(startBoosts)), adBoost(std::move(adBoost))
{
}

PVPFightController::~PVPFightController() = default;

void PVPFightController::start()
{
    movesLeft = fightData->getMoves();
    play();
    startBoosts = {};
}

void PVPFightController::play()
{
    const GameContainer* screen = Game::getMainContainer()->startPVPLevel(*this);
    stats = Ref(screen->getController()->getStats());
}

PVPProgressPanel* PVPFightController::panel() const
{
    const GameContainer* screen = Game::getMainContainer()->getGameContainer();
    return screen ? screen->getPvpProgressPanel() : nullptr;
}

int PVPFightController::ringIndex() const
{
    return (fightData->getStartLevelIndex() + levelIndex) % static_cast<int>(fightData->getLevels().size());
}

Level* PVPFightController::getCurrentLevel() const
{
    return fightData->getLevels()[static_cast<size_t>(ringIndex())]->getLevel();
}

int PVPFightController::getMovesLeftForCurrentLevel() const
{
    return std::max(0, getCurrentLevel()->getMoves() - movesOnCurrentLevel);
}

int PVPFightController::getMyCurrentScore() const
{
    return score + (stats ? stats->getScore() * mult : 0);
}

int PVPFightController::getFoeCurrentScore(bool prev) const
{
    return fightData->getScoreByMove(std::min(fightData->getMoves(), prev ? movesPast : movesPast + 1));
}

int PVPFightController::getFoeCurrentMult() const
{
    return fightData->getMultByMove(movesPast);
}

int PVPFightController::getFoeCurrentLevelId() const
{
    return fightData->getFoeCurrentLevelId(movesPast);
}

void PVPFightController::onMoveStart()
{
    ++movesPast;
    ++movesOnCurrentLevel;
}

void PVPFightController::onMoveFinish()
{
    PVPProgressPanel* bar = panel();
    if (!bar)
        return;
    bar->updateFoeScore();
    bar->onFoeUsedBoosts(fightData->getBoostsByMove(movesPast));
    bar->onMoveFinish();
}

// The new screen's score bar still counts with the level that was won.
void PVPFightController::onWinCurrentLevel()
{
    const int won = stats->getScore() * mult;
    allStats.push_back(stats);
    movesLeft = stats->getMovesLeft();
    movesOnCurrentLevel = 0;
    ++levelIndex;
    Game::getSoundController()->playSound("reward_window");
    play();
    score += won;
    ++mult;
}

void PVPFightController::onLose()
{
    // More moves help neither against a bomb nor on a dead board.
    const bool canGoOn = GameFieldController::getInstance()->getPhase() == LevelPhase::RESCUE;
    // Nobody wins by blowing up early: the opponent's whole run counts.
    if (!canGoOn && stats->getResult() != GameStats::RESULT_EXIT)
        movesPast = std::max(movesPast, fightData->getMoves());
    movesLeft = 0;
    decide(canGoOn);
    Game::getSoundController()->playSound("chest_open");
}

}
