#include "game/GameStats.h"

#include "utils/NotBuiltYet.h"

#include <algorithm>

namespace quenbrook {

void GameStats::onMoveStart()
{
    movesLeft = std::max(movesLeft - 1, 0);
    ++movesPast;
}

int GameStats::getCollectedCountById(int id) const
{
    auto found = collected.find(id);
    return found == collected.end() ? 0 : int(found->second);
}

int GameStats::countWith(const Counts& collecting, int id) const
{
    auto found = collecting.find(id);
    return getCollectedCountById(id) + (found == collecting.end() ? 0 : found->second);
}

bool GameStats::isTargetsCompleteWithCollecting(const Counts& collecting) const
{
    return std::ranges::all_of(level->getTargets().getNeedObjects(), [&](const Ref<ObjectCount>& target) {
        return countWith(collecting, target->getId()) >= target->getCount();
    });
}

bool GameStats::isTargetComplete(int id, const Counts& collecting) const
{
    const ObjectCount* target = level->getTargets().getNeedObjectById(id);
    return !target || countWith(collecting, id) > target->getCount();
}

int GameStats::getStars() const
{
    notBuiltYet("GameStats.getStars");
    return 0;
}

int GameStats::getCollectedDiamonds() const
{
    notBuiltYet("GameStats.getCollectedDiamonds");
    return 0;
}

Value GameStats::getServerStats() const
{
    notBuiltYet("GameStats.getServerStats");
    return Value::record();
}

}
