#pragma once

#include <array>

namespace quenbrook {

class GameObject;

// Sizes, directions and scores of the board.
class GameConst {
public:
    struct Step {
        int x;
        int y;
    };

    static constexpr int MAX_FIELD_WIDTH = 9;
    static constexpr int MAX_FIELD_HEIGHT = 9;
    // In pixels
    static constexpr int GAME_CELL_WIDTH = 128;
    static constexpr int GAME_CELL_HEIGHT = 128;
    // Tiles reach a pixel over their neighbours, so that no gap shows on a scaled board.
    static constexpr double TILE_SCALE = 129 / 128.0;

    // Column steps of a falling piece: straight, then to the left, then to the right.
    static constexpr std::array<int, 3> MOVE_DOWN_DIRECTIONS = {0, -1, 1};
    // Where a walk stops at its first hit, this order decides which neighbour wins.
    static constexpr std::array<Step, 4> NEAR_DIRECTIONS = {{{-1, 0}, {0, -1}, {1, 0}, {0, 1}}};
    static constexpr std::array<Step, 8> NEAR_DIAGONAL_DIRECTIONS = {
        {{-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}}};

    static constexpr int SCORE_BASE = 10;
    // The bonus for the number of pieces in a combination.
    static int getAddScore(int count);
    static int getScoreByObject(const GameObject& object);
    // 0xRRGGBB
    static int getScoreTextColor(const GameObject& object);
};

}
