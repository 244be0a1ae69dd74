#include "game/GameConst.h"

#include "game/gameObjects/GameCellStone.h"
#include "game/gameObjects/GameObjectDropDown.h"
#include "game/gameObjects/GameObjectFog.h"
#include "game/gameObjects/GameObjectJelly.h"
#include "game/gameObjects/GameObjectLock.h"
#include "game/gameObjects/GameObjectPuzzle.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/gameObjects/GameObjectTimerBomb.h"

#include <algorithm>

namespace quenbrook {

namespace {

// By the number of pieces; larger combinations take the last.
constexpr std::array SCORE_ADD = {0, 0, 0, 0, 5, 10};

constexpr std::array SCORE_COLORS = {0xFDD2B2, 0x35D325, 0xFE8E23, 0xFD1D4F, 0xA22AAF, 0x17AFD6, 0xEDD847};

}

int GameConst::getAddScore(int count)
{
    return SCORE_ADD[std::min(static_cast<size_t>(count), SCORE_ADD.size() - 1)];
}

int GameConst::getScoreByObject(const GameObject& object)
{
    if (isAny<GameObjectPuzzle>(object))
        return 75;
    if (isAny<GameObjectStone, GameObjectLock, GameObjectFog, GameObjectJelly, GameObjectTimerBomb>(object))
        return 100;
    if (isAny<GameCellStone>(object))
        return 50;
    return isAny<GameObjectDropDown>(object) ? 500 : SCORE_BASE;
}

int GameConst::getScoreTextColor(const GameObject& object)
{
    auto* colored = dynamic_cast<const GameColorObject*>(&object);
    const auto color = static_cast<size_t>(colored ? colored->getColor() : 0);
    return SCORE_COLORS[color < SCORE_COLORS.size() ? color : 0];
}

}
