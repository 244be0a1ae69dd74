#pragma once

#include <optional>
#include <string_view>

namespace quenbrook::server {

enum class Layer { Main, Cell, Top };

// What a level file calls a piece, its type code in the record, and where it lies in a cell.
struct PieceName {
    std::string_view name;
    int type;
    Layer layer = Layer::Main;
    // It has a member for each colour behind its type.
    bool isColored = false;
};

const PieceName* findPiece(std::string_view name);
// 1 green to 6 yellow.
std::optional<int> findColor(std::string_view name);

}
