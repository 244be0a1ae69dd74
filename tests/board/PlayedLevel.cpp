/*
 * Puts a level on a bare container for tests and takes the short way to its end: each outcome
 * becomes a result in the stats and a flag, and boosts are counted if they acted.
 */
#include "tests/board/PlayedLevel.h"

#include "game/BoostTarget.h"

namespace quenbrook {

PlayedLevel::PlayedLevel(Ref<Level> level, DisplayObjectContainer& parent)
    : GameFieldController({.level = std::move(level)}), parent(parent)
{
}

void PlayedLevel::create()
{
    stats = make<GameStats>(*getLevel());
    canvas = make<GameFieldCanvas>(*this);
    parent.addChild(canvas);
    // Stays locked for now, so isWaiting is false until the board is unlocked.
    canvas->lock();
}

void PlayedLevel::start()
{
    beginTurn();
    canvas->start();
}

void PlayedLevel::onPreWin()
{
    if (pass(LevelPhase::WON))
        winAnimation();
}

void PlayedLevel::end(int result)
{
    pass(LevelPhase::OVER);
    stats->setResult(result);
    ended = true;
}

void PlayedLevel::onBoostUsed(Item& item, const BoostTarget& target)
{
    if (applyBoost(item, target))
        ++boostsUsed;
}

}
