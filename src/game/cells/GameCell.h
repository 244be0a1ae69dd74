#pragma once

#include "game/gameObjects/GameCellObject.h"
#include "game/gameObjects/GameTopObject.h"
#include "staticData/levels/LevelCellWalls.h"

namespace quenbrook {

class GameFieldMatrix;
class GameFindObject;
class LevelCell;

// One square of the board with its four layers. Its setters are the only way in and out of the board's
// registers; `moveObject` serves moves within the board and registers nothing.
class GameCell : public Counted, public IFinalizable {
public:
    static constexpr int NO_PORTAL = 0;
    static constexpr int PORTAL_IN = 1;
    static constexpr int PORTAL_OUT = 2;
    // Asks whether any piece may enter, from wherever it comes.
    static constexpr int ANY_DIRECTION = -2;

    GameCell(GameFieldMatrix& matrix, const Position& position, const LevelCell& levelCell);
    void free() override;

    const Position& getPosition() const { return position; }

    // The layers
    GameObject* getObject() const { return object.get(); }
    void setObject(Ref<GameObject> value);
    void moveObject(Ref<GameObject> value) { object = std::move(value); }
    GameCellObject* getCellObject() const { return cellObject.get(); }
    void setCellObject(Ref<GameCellObject> value);
    GameTopObject* getTopObject() const { return topObject.get(); }
    void setTopObject(Ref<GameTopObject> value);
    GameFindObject* getFindObject() const { return findObject.get(); }
    void setFindObject(Ref<GameFindObject> value);

    // What the level says of the square
    bool isObjectGenerator() const { return objectGenerator; }
    bool isDropDownCollector() const { return dropDownCollector; }
    bool isDropDownGenerator() const { return dropDownGenerator; }
    // Not part of the board.
    bool isInvisible() const { return invisible; }
    // A hole: falling pieces pass over it.
    bool isEmpty() const { return empty; }
    // Empty when there is no belt.
    const std::string& getBeltType() const { return beltType; }

    // What the board adds after its first fill
    int getPortalType() const { return portalType; }
    void setPortalType(int value) { portalType = value; }
    const std::optional<LevelCellWalls>& getWalls() const { return walls; }
    void setWalls(const LevelCellWalls& value) { walls = value; }

    // Whether a falling piece can enter, by the column step with which it comes.
    bool canMoveDownTo(int direction = ANY_DIRECTION) const;

    std::string toString() const;

private:
    template <typename Layer, typename Piece>
    void replace(Layer& layer, Piece value);

    Position position;
    Ref<GameObject> object;
    Ref<GameFindObject> findObject;
    Ref<GameCellObject> cellObject;
    Ref<GameTopObject> topObject;
    bool objectGenerator;
    bool dropDownCollector;
    bool dropDownGenerator;
    bool invisible;
    bool empty;
    GameFieldMatrix* matrix;
    int portalType = NO_PORTAL;
    std::optional<LevelCellWalls> walls;
    std::string beltType;
};

}
