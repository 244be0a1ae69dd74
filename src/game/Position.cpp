#include "game/Position.h"

#include "game/GameConst.h"

#include <cmath>
#include <cstdlib>

namespace quenbrook {

Position Position::ofAbsolutePosition(double absoluteX, double absoluteY)
{
    return Position(static_cast<int>(std::floor(absoluteX / GameConst::GAME_CELL_WIDTH)),
                    static_cast<int>(std::floor(absoluteY / GameConst::GAME_CELL_HEIGHT)));
}

double Position::getGameDistanceQuad(const Position& first, const Position& second)
{
    const double dx = first.gameX - second.gameX;
    const double dy = first.gameY - second.gameY;
    return dx * dx + dy * dy;
}

double Position::getGameDistance(const Position& first, const Position& second)
{
    return std::sqrt(getGameDistanceQuad(first, second));
}

double Position::getDistance(const Position& first, const Position& second)
{
    return distance(first.getXY(), second.getXY());
}

int Position::getX() const
{
    return gameX * GameConst::GAME_CELL_WIDTH;
}

int Position::getY() const
{
    return gameY * GameConst::GAME_CELL_HEIGHT;
}

bool Position::isNear(const Position& other) const
{
    return std::abs(gameX - other.gameX) + std::abs(gameY - other.gameY) <= 1;
}

std::string Position::toString() const
{
    return "(" + std::to_string(gameX) + ", " + std::to_string(gameY) + ")";
}

}
