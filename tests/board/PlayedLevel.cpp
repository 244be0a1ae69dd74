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
    canvas->lock();
}

void PlayedLevel::onPreWin()
{
    if (claimEnd())
        winAnimation();
}

void PlayedLevel::end(int result)
{
    claimEnd();
    stats->setResult(result);
    ended = true;
    lockPlay();
}

void PlayedLevel::onBoostUsed(Item& item, const BoostTarget& target)
{
    if (applyBoost(item, target))
        ++boostsUsed;
}

}
