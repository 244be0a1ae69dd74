#include "game/gameObjects/GameCellBelt.h"

#include "game/gameObjects/GameObjectType.h"

#include <map>

namespace quenbrook {

namespace {

const std::map<std::string, GameConst::Step, std::less<>> TO_POINTS = {
    {"u", {0, -1}}, {"d", {0, 1}},   {"r", {1, 0}},   {"l", {-1, 0}}, {"ur", {1, 0}},  {"ul", {-1, 0}},
    {"dr", {1, 0}}, {"dl", {-1, 0}}, {"ru", {0, -1}}, {"rd", {0, 1}}, {"lu", {0, -1}}, {"ld", {0, 1}}};

}

GameCellBelt::GameCellBelt(std::string direction)
    : GameCellObject(GameObjectType::BELT), direction(std::move(direction))
{
}

bool GameCellBelt::isDirection(const std::string& code)
{
    return TO_POINTS.contains(code);
}

GameConst::Step GameCellBelt::getToPoint() const
{
    return TO_POINTS.at(direction);
}

}
