#pragma once

#include "platform/base/Geometry.h"

#include <string>

namespace quenbrook {

// A board cell by column and row, with the pixel corner that follows from them. It may lie off the board.
class Position {
public:
    static Position ofGamePosition(int gameX, int gameY) { return Position(gameX, gameY); }
    // The cell that holds a point of the board's display.
    static Position ofAbsolutePosition(double absoluteX, double absoluteY);

    // In cells
    static double getGameDistance(const Position& first, const Position& second);
    static double getGameDistanceQuad(const Position& first, const Position& second);
    // In pixels
    static double getDistance(const Position& first, const Position& second);

    int getGameX() const { return gameX; }
    int getGameY() const { return gameY; }
    void setGameX(int value) { gameX = value; }
    void setGameY(int value) { gameY = value; }
    int getX() const;
    int getY() const;
    Point getXY() const { return {double(getX()), double(getY())}; }

    Position getLeft() const { return Position(gameX - 1, gameY); }
    Position getRight() const { return Position(gameX + 1, gameY); }
    Position getTop() const { return Position(gameX, gameY - 1); }
    Position getBottom() const { return Position(gameX, gameY + 1); }

    // The same cell or one of its four neighbours.
    bool isNear(const Position& other) const;
    bool equal(const Position& other) const { return *this == other; }
    bool operator==(const Position&) const = default;
    std::string toString() const;

private:
    Position(int gameX, int gameY) : gameX(gameX), gameY(gameY) {}

    int gameX;
    int gameY;
};

}
