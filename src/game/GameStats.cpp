#include "game/GameStats.h"

#include "core/Game.h"
#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameObjectType.h"
#include "userData/UserData.h"
#include "userData/ads/UserAds.h"

#include <algorithm>

namespace quenbrook {

namespace {

int countOf(const std::map<int, GuardedInt>& counts, int id)
{
    auto found = counts.find(id);
    return found == counts.end() ? 0 : int(found->second);
}

bool isBomb(int type)
{
    using Type = GameObjectType;
    auto isBetween = [type](int first, int last) { return type >= first && type <= last; };
    return isBetween(Type::BOMB, Type::BOMB_YELLOW) || isBetween(Type::BOMB_ROW, Type::BOMB_ROW_YELLOW) ||
           isBetween(Type::BOMB_COLUMN, Type::BOMB_LINE) || isBetween(Type::BOMB_X, Type::BOMB_X_YELLOW);
}

Value countById(const std::vector<Ref<Item>>& items)
{
    Value counts = Value::record();
    for (const Ref<Item>& item : items)
        counts.set(item->getId(), counts[item->getId()].toInt() + 1);
    return counts;
}

}

GameStats::GameStats(Level& level, bool isPVP) : level(&level), isPVP(isPVP), movesLeft(level.getMoves()) {}

void GameStats::onMoveStart()
{
    movesLeft = std::max(movesLeft - 1, 0);
    ++movesPast;
}

void GameStats::onCollect(const GameObject& object)
{
    ++collected[object.getType()];
    if (auto* colored = dynamic_cast<const GameColorObject*>(&object); colored && colored->isDiamond())
        ++diamondsCollected;
}

int GameStats::getCollectedCountById(int id) const
{
    return countOf(collected, id);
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

void GameStats::onBoostUse(Item& item)
{
    usedItems.push_back(Ref(&item));
    if (item.getType() == Item::ADD_MOVES)
        addMoves(item.getValue());
    itemsByMoves.push_back(std::to_string(movesPast) + ":" + std::to_string(item.getId()));
}

bool GameStats::canShowMovesAd() const
{
    const UserAds& ads = *Game::getUser()->getAds();
    return movesAdShowed < (isPVP ? ads.getMaxShowAdMovesPVP() : ads.getMaxShowAdMoves());
}

void GameStats::onTestWin(bool needSb)
{
    cheatsUsed = true;
    if (!needSb)
        movesLeft = 0;
    for (const Ref<ObjectCount>& target : level->getTargets().getNeedObjects())
        collected[target->getId()] = std::max(0, target->getCount());
    onPreWin();
}

Value GameStats::reportTargets() const
{
    Value targets = Value::record();
    for (const Ref<ObjectCount>& target : level->getTargets().getNeedObjects())
        targets.set(target->getId(), getCollectedCountById(target->getId()));
    return targets;
}

Value GameStats::reportCollected() const
{
    Value counts = Value::list();
    for (const auto& [type, count] : collected)
        counts.set(type, preWinCollected && isBomb(type) ? countOf(*preWinCollected, type) : int(count));
    return counts;
}

Value GameStats::getServerStats() const
{
    Value uses = Value::list();
    for (const std::string& use : itemsByMoves)
        uses.add(use);
    Value scores = Value::list();
    for (const auto& [moves, reached] : scoreByMoves)
        scores.set(moves, reached);
    return Value::record({{"lid", level->getId()},
                          {"rse", result},
                          {"mvpst", movesPast},
                          {"mvlft", getMovesLeft()},
                          {"trgts", reportTargets()},
                          {"items", countById(usedItems)},
                          {"bitems", countById(buyItems)},
                          {"cheat", cheatsUsed ? 1 : 0},
                          {"aditems", countById(adBoosts)},
                          {"collected", reportCollected()},
                          {"itemsByMoves", uses},
                          {"scoreByMoves", scores}});
}

}
