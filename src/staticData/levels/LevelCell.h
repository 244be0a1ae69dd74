#pragma once

#include "platform/base/Value.h"
#include "staticData/levels/LevelCellPortal.h"
#include "staticData/levels/LevelCellWalls.h"
#include "staticData/levels/LevelObject.h"

#include <optional>
#include <string>

namespace quenbrook {

// One cell of a level's grid: objects on three layers, flags that shape the board, and what lies hidden.
class LevelCell : public Counted {
public:
    LevelCell(const Value& record, int x, int y);
    Value toAmf() const;

    int getX() const { return x; }
    int getY() const { return y; }

    // The layers. Objects are the registry's shared ones, or this cell's own copy where a kind has a state.
    LevelObject* getLevelObject() const { return levelObject.get(); }
    void setLevelObject(Ref<LevelObject> object) { levelObject = std::move(object); }
    LevelObject* getCellLevelObject() const { return levelCellObject.get(); }
    void setLevelCellObject(Ref<LevelObject> object) { levelCellObject = std::move(object); }
    LevelObject* getTopLevelObject() const { return levelTopObject.get(); }
    void setTopLevelObject(Ref<LevelObject> object) { levelTopObject = std::move(object); }

    // The shape. A cell that is neither invisible nor empty is a playing cell.
    bool isInvisible() const { return invisible; }
    void setInvisible(bool value) { invisible = value; }
    bool isEmpty() const { return empty; }
    void setEmpty(bool value) { empty = value; }
    bool isPlaying() const { return !invisible && !empty; }

    // New pieces come in here.
    bool isObjectGenerator() const { return objectGenerator; }
    void setObjectGenerator(bool value) { objectGenerator = value; }
    // As the record had it; a later change of the object does not tell.
    bool isDropDownGenerator() const { return dropDownGenerator; }
    bool isDropDownCollector() const { return dropDownCollector; }
    void setDropDownCollector(bool value) { dropDownCollector = value; }
    bool isMonsterGenerator() const;

    const std::optional<LevelCellPortal>& getPortal() const { return portal; }
    void setPortal(std::optional<LevelCellPortal> value) { portal = std::move(value); }
    const std::optional<LevelCellWalls>& getWalls() const { return walls; }
    void setWalls(std::optional<LevelCellWalls> value) { walls = std::move(value); }
    // Empty when there is no belt.
    const std::string& getBeltType() const { return beltType; }
    void setBeltType(std::string value) { beltType = std::move(value); }

    // Cells with the same index get the same colour from their groups.
    int getColorIndexInObject() const { return colorIndexInObject; }
    // Size of a hidden object whose corner may lie here: width and height as two digits, or 0.
    int getFindObject() const { return findObject; }
    void setFindObject(int value) { findObject = value; }
    // What the cell's bucket or display case produces.
    int getIdGeneratedObject() const { return idObjectGenerate; }
    void setIdGeneratedObject(int value) { idObjectGenerate = value; }

private:
    void readMainObject(const Value& record);
    void readTopObject(const Value& record);
    void setOwnState(int state);
    Value mainObjectToAmf() const;

    Ref<LevelObject> levelObject;
    Ref<LevelObject> levelCellObject;
    Ref<LevelObject> levelTopObject;
    bool objectGenerator = false;
    bool invisible = false;
    bool empty = false;
    std::optional<LevelCellPortal> portal;
    std::optional<LevelCellWalls> walls;
    bool dropDownGenerator = false;
    bool dropDownCollector = false;
    std::string beltType;
    int x;
    int y;
    int colorIndexInObject = 0;
    int findObject = 0;
    int idObjectGenerate = 0;
};

}
