#pragma once

#include "platform/base/Value.h"

#include <vector>

namespace quenbrook {

class GameCell;

// The sides of a cell that no swap and no fall crosses.
class LevelCellWalls {
public:
    static constexpr int TOP = 0;
    static constexpr int RIGHT = 1;
    static constexpr int BOTTOM = 2;
    static constexpr int LEFT = 3;

    struct Offset {
        int x;
        int y;
    };
    // The neighbour in each direction.
    static constexpr Offset DELTA_DIRECTIONS[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};

    explicit LevelCellWalls(const Value& codes = {});
    Value toServer() const;

    std::vector<int> getAllWalls() const;
    bool isEmpty() const { return sides == 0; }
    void addWall(int direction) { sides |= 1 << direction; }
    void deleteWall(int direction) { sides &= ~(1 << direction); }
    bool isWall(int direction) const { return sides & (1 << direction); }

    static int Invert(int direction) { return (direction + 2) % 4; }
    // The direction of a neighbour, or -1.
    static int FindDirection(int dx, int dy);
    // Whether a wall parts two cells of the board.
    static bool CheckJointWalls(const GameCell* first, const GameCell* second);

private:
    unsigned sides = 0;
};

}
