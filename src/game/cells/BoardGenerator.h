#pragma once

#include "game/cells/GameFieldMatrix.h"
#include "staticData/levels/LevelColors.h"

namespace quenbrook {

class LevelObject;

// Fills the board for the start of a level. What the level record asks for outside the board is left out.
class BoardGenerator {
public:
    BoardGenerator(GameFieldMatrix& board, GameFieldCanvas& canvas, GameObjectFactory& factory);

    void generate();

private:
    // The scan of the level
    void makeCell(LevelCell& levelCell, const Position& position);
    void placeCellObject(GameCell& cell, const LevelCell& levelCell);
    void placeMainObject(GameCell& cell, LevelCell& levelCell);
    void placeMaster(GameCell& cell, LevelCell& levelCell);
    LevelColors& colorsOfIndex(int index);

    // What needs all cells
    void spreadMasters();
    void makeBelts();
    GameCell* nextOnBelt(const GameCell& cell) const;
    void placeFindObjects();
    void makePortals();
    void makeWalls();

    // The random fill
    void fill();
    void drawPiece(GameCell& cell);
    LevelObject* objectFor(LevelCell& levelCell) const;

    GameFieldMatrix& board;
    GameFieldCanvas& canvas;
    GameObjectFactory& factory;
    const Level& level;
    std::map<int, Ref<LevelColors>> indexColors;
    std::vector<GameCell*> masters;
    std::vector<GameCell*> beltCells;
    std::vector<GameCell*> randomCells;
};

}
