/*
 * Looks up the names that level files use: a piece gives its entry in a fixed table, a colour
 * gives a number from 1. The level reader adds the colour's number to the type of a coloured
 * piece, so the two tables together make up the final code.
 */
#include "server/levels/PieceNames.h"

#include <algorithm>
#include <iterator>

namespace quenbrook::server {

namespace {

// Fields left out fall back to the main layer and no colours. A coloured entry takes up the six
// codes behind its type, as jelly does with 31 to 36, so a new type must not fall among them.
constexpr PieceName PIECES[] = {
    {"chip", 0, Layer::Main, true},
    {"diamond_bomb", 10, Layer::Main, true},
    {"monster", 20, Layer::Main, true},
    {"jelly", 30, Layer::Main, true},
    {"timer_bomb", 40, Layer::Main, true},
    {"row_bomb", 50, Layer::Main, true},
    {"column_bomb", 60, Layer::Main, true},
    {"x_bomb", 70, Layer::Main, true},
    {"hat", 80, Layer::Main, true},
    {"box", 90, Layer::Main, true},
    {"cheesecake", 100, Layer::Main, true},
    {"potion", 3010, Layer::Main, true},
    {"coloring", 3040, Layer::Main, true},
    {"letter", 3050, Layer::Main, true},

    {"stone", 111},
    {"stone2", 112},
    {"stone3", 113},
    {"stone4", 114},
    {"stone5", 115},
    {"stone6", 116},
    {"lock", 121},
    {"lock2", 122},
    {"lock3", 123},
    {"puzzle", 1000},
    {"color_bomb", 1002},
    {"drop_down", 1003},
    {"plate", 1004},
    {"pie6", 1006},
    {"milk", 1007},
    {"pie5", 1013},
    {"bucket", 1014},
    {"milk_pot", 1020},
    {"sun_moon", 1021},
    {"marshmallow", 1121},
    {"cookie", 2011},
    {"stone_pot", 3003},
    {"two_colors", 3008},
    {"cage_pot", 3009},
    {"pie3", 3020},
    {"breaker", 3021},
    {"object_pot", 3022},
    {"chain_line", 3024},
    {"bar", 3025},
    {"chain_pot", 3027},

    {"changer", 1010, Layer::Cell},
    {"spinner", 1011, Layer::Cell},
    {"spinner_back", 1012, Layer::Cell},
    {"swapper", 1030, Layer::Cell, true},
    {"paving", 2001, Layer::Cell},
    {"paving2", 2002, Layer::Cell},
    {"paving3", 2005, Layer::Cell},
    {"breaker_cell", 3005, Layer::Cell},
    {"paving_pot", 3007, Layer::Cell},
    {"chain_cell", 3028, Layer::Cell},

    {"cage", 1009, Layer::Top},
    {"case", 3006, Layer::Top},
    {"chain", 3023, Layer::Top},
};

// The position is the code: "red" at index 2 gives 3. Another order would change the types of
// coloured pieces.
constexpr std::string_view COLORS[] = {"green", "orange", "red", "purple", "blue", "yellow"};

}

// Points into the static table, so nobody frees it and it stays valid. An unknown name gives null.
const PieceName* findPiece(std::string_view name)
{
    auto found = std::find_if(std::begin(PIECES), std::end(PIECES),
                              [&](const PieceName& piece) { return piece.name == name; });
    return found == std::end(PIECES) ? nullptr : found;
}

std::optional<int> findColor(std::string_view name)
{
    auto found = std::find(std::begin(COLORS), std::end(COLORS), name);
    if (found == std::end(COLORS))
        return std::nullopt;
    return static_cast<int>(found - std::begin(COLORS)) + 1;
}

}
