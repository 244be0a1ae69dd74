#include "game/canvas/DestroyTiming.h"

#include "core/Game.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameCellStone.h"
#include "game/gameObjects/GameCellStoneCellGenerator.h"
#include "game/gameObjects/GameObjectBoomStar.h"
#include "game/gameObjects/GameObjectCaramelMarshmellow.h"
#include "game/gameObjects/GameObjectColorBomb9.h"
#include "game/gameObjects/GameObjectColorBombCol.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectColorBombX.h"
#include "game/gameObjects/GameObjectColorHat.h"
#include "game/gameObjects/GameObjectLock.h"
#include "game/gameObjects/GameObjectPuzzle.h"
#include "game/gameObjects/GameObjectSugarCookie.h"
#include "game/gameObjects/GameObjectTimerBomb.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

namespace quenbrook {

namespace {

// A blast travels over the board.
constexpr double PER_QUAD_DISTANCE = 0.005;

std::optional<double> delayOfBoost(const Item& boost, const GameObject& piece, const Combination* combination)
{
    const Items& items = *Game::getStaticData()->getItems();
    if (combination && (&boost == items.getBoostRow() || &boost == items.getBoostColumn()))
        return 0.5 + PER_QUAD_DISTANCE * combination->getLengthFromMain(piece);
    if (&boost == items.getBoostColorRemove())
        return 1;
    if (&boost == items.getBoostOneObjectRemove())
        return 0.3;
    return std::nullopt;
}

std::optional<double> delayOfCombination(const Combination& combination, const GameObject& piece)
{
    switch (combination.getType()) {
    case CombinationType::BOMB_ROW:
    case CombinationType::BOMB_COL:
    case CombinationType::BOMB_X:
        return PER_QUAD_DISTANCE * combination.getLengthFromMain(piece);
    case CombinationType::BOMB_9:
    case CombinationType::BOMB_DOUBLE_BOMB_9:
        return 0.6;
    case CombinationType::BOMB_DOUBLE_RAINBOW:
        return 0.7;
    case CombinationType::POTION_BOOM:
    case CombinationType::BOMB_COLOR:
    case CombinationType::BOMB_RAINBOW_9:
    case CombinationType::BOMB_RAINBOW_LINE:
    case CombinationType::BOMB_RAINBOW_X:
        return 1;
    default:
        return std::nullopt;
    }
}

}

double DestroyTiming::getDestroyDelay(const Item* boost, const GameObject& piece,
                                      const Combination* combination)
{
    std::optional<double> delay;
    if (boost)
        delay = delayOfBoost(*boost, piece, combination);
    if (!delay && combination)
        delay = delayOfCombination(*combination, piece);
    if (delay)
        return *delay;
    if (isAny<GameObjectPuzzle, GameObjectColorHat, GameObjectTimerBomb>(piece))
        return 0.5;
    if (isAny<GameObjectColorBomb9, GameObjectCaramelMarshmellow>(piece))
        return 0.6;
    if (isAny<GameObjectLock>(piece) && piece.getState() == 0)
        return 1.5;
    return 0;
}

double DestroyTiming::getKindDelay(const GameObject& piece, const Combination& combination)
{
    if (combination.getType() == CombinationType::BOMB_DOUBLE_RAINBOW || isAny<GameObjectLock>(piece))
        return 1;
    if (isAny<GameObjectColorBomb9, GameObjectBoomStar>(piece))
        return 0.6;
    if (isAny<GameObjectColorHat, GameObjectCaramelMarshmellow, GameObjectPuzzle, GameObjectColorBombRow,
              GameObjectColorBombCol, GameObjectColorBombX>(piece))
        return 0.5;
    return 0;
}

double DestroyTiming::getPartnerDelay(const Combination& combination, const GameObject& piece)
{
    return delayOfCombination(combination, piece).value_or(0);
}

double DestroyTiming::getDestroyDuration(const GameObject& piece)
{
    if (isAny<GameObjectSugarCookie>(piece))
        return 0.5;
    return isAny<GameCellStoneCellGenerator>(piece) ? 2 : 0.2;
}

double DestroyTiming::getDestroyScaleTo(const GameObject& piece)
{
    return isAny<GameObjectPuzzle, GameObjectSugarCookie>(piece) ? 0 : 1;
}

}
