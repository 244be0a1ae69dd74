#pragma once

#include "game/cells/GameFieldMatrix.h"

#include <set>

namespace quenbrook {

class ClipAnimCached;

// Bottom layer of the board: the tile of each square, hidden targets, and pieces that lie under the main
// ones. The only layer that takes touches.
class CellSpriteContainer : public Sprite, public IFinalizable {
public:
    explicit CellSpriteContainer(GameFieldMatrix& matrix);
    ~CellSpriteContainer() override;
    void free() override;

    GameFieldMatrix& getMatrix() const { return *matrix; }

    void addCellObject(const GameCell& cell, GameObject& object);
    void addFindObject(const GameCell& cell, GameObject& object);
    // Gives the tile the colour of the piece that stands on it.
    void redrawCell(int column, int row);
    void redrawCell(const Position& position) { redrawCell(position.getGameX(), position.getGameY()); }

protected:
    void onMade() override;

private:
    struct Tile {
        Ref<ClipAnimCached> clip;
        int color = -1;
    };

    // Columns and rows
    using Places = std::set<std::pair<int, int>>;

    bool isOnBoard(int column, int row) const;
    void collectOutside(int column, int row, Places& outside) const;
    void drawRim();
    static int colorOf(const GameCell& cell);

    Ref<GameFieldMatrix> matrix;
    Ref<Sprite> tiles;
    Ref<Sprite> findObjects;
    // Columns from the left, each from the top.
    std::vector<std::vector<Tile>> sprites;
};

}
