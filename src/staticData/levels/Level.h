#pragma once

#include "platform/base/Run.h"
#include "platform/base/Value.h"
#include "staticData/items/Item.h"
#include "staticData/levels/LevelCell.h"
#include "staticData/levels/LevelColors.h"
#include "staticData/levels/LevelDropDownSettings.h"
#include "staticData/levels/LevelMoveUpSettings.h"
#include "staticData/levels/LevelObjectGroup.h"
#include "staticData/levels/LevelTargets.h"

#include <map>
#include <memory>
#include <variant>
#include <vector>

namespace quenbrook {

struct LevelType {
    static constexpr int NORMAL = 1;
    static constexpr int COLLECTION = 2;
};

// One puzzle level. What is played is a copy made by writing it and reading the result back, so the
// writer must keep all that play needs.
class Level : public Counted {
public:
    using Cells = std::vector<Ref<LevelCell>>;
    using SpawnQueue = std::vector<Ref<LevelObject>>;
    // An object or a boost that the tutorial explains, the name of a tutorial, or nothing.
    using TutorObject = std::variant<std::monostate, Ref<LevelObject>, Ref<Item>, std::string>;

    explicit Level(int id);
    ~Level() override;

    static Ref<Level> ofServer(const Value& record);
    Value toAmf() const;
    Ref<Level> copy() const { return ofServer(toAmf()); }

    // Six equal colours: the board draws from them once a level is over.
    inline static const PerRun<Ref<LevelColors>> ALL_COLORS;

    int getId() const { return id; }
    void setId(int value) { id = value; }
    int getType() const { return type; }
    void setType(int value) { type = value; }
    int getMoves() const { return moves; }
    void setMoves(int value) { moves = value; }
    int getDifficulty() const { return difficulty; }
    void setDifficulty(int value) { difficulty = value; }

    // The grid: columns from the left, rows from the top.
    int getWidth() const { return width; }
    int getHeight() const { return height; }
    // Cells inside both sizes stay.
    void setSize(int width, int height);
    LevelCell* getCell(int x, int y) const;
    void setCell(int x, int y, Ref<LevelCell> cell);
    int getFirstNotEmptyX() const;
    int getLastNotEmptyX() const;
    int getFirstNotEmptyY() const;
    int getLastNotEmptyY() const;
    // Stones count with their layers.
    int getObjectsCount(int id) const;
    Cells getDropDownGeneratorCells() const;
    Cells getDropDownCollectorsCells() const;
    Cells getMonsterGeneratedCells() const;
    std::map<int, Cells> getAllPortals() const;
    // Every wall stands on both cells that it parts.
    std::map<const LevelCell*, LevelCellWalls> getAllWalls() const;

    // What comes in
    LevelColors& getAvailableColors() const { return *colors; }
    void setAvailableColors(Ref<LevelColors> value) { colors = std::move(value); }
    LevelObject* getAvailableObjects() const { return availableObjects.get(); }
    LevelObjectGroup* getAdditionObjects() const { return additionObjects.get(); }
    void setAdditionObjects(const LevelObjectGroup& group);
    LevelObject* getRandomLevelObject(const LevelObject::Objects* excluded = nullptr,
                                      const GameFieldMatrix* board = nullptr) const;
    const SpawnQueue& getSpawnQueue() const { return spawnQueue; }
    void setSpawnQueue(SpawnQueue value) { spawnQueue = std::move(value); }
    // None when the mechanic is not in the level.
    LevelMoveUpSettings* getMoveUpSettings() const { return moveUpSettings.get(); }
    void setMoveUpSettings(std::unique_ptr<LevelMoveUpSettings> value) { moveUpSettings = std::move(value); }
    LevelDropDownSettings* getDropDownSettings() const { return dropDownSettings.get(); }
    void setDropDownSettings(std::unique_ptr<LevelDropDownSettings> value);
    // Jumps of belts, {"from": [x, y], "to": [x, y]}.
    const Value& getBeltData() const { return beltData; }
    void setBeltData(Value value) { beltData = std::move(value); }

    LevelTargets& getTargets() { return targets; }
    const LevelTargets& getTargets() const { return targets; }

    // The boosts offered in play and before it
    const std::vector<Ref<Item>>& getAvailableBoosts() const { return boostAvailable; }
    void setBoostsAvailable(std::vector<Ref<Item>> value) { boostAvailable = std::move(value); }
    void setStartBoosts(std::vector<Ref<Item>> value) { startBoosts = std::move(value); }
    // In the order of the boosts panel; unknown ones come first.
    std::vector<Ref<Item>> getAllBoostsSort() const;
    Item* getSuggestedBoost() const { return suggestedBoost.get(); }
    void setSuggestedBoost(Ref<Item> value) { suggestedBoost = std::move(value); }

    const TutorObject& getTutorObject() const { return tutorObject; }
    // A tutorial is offered once for each record received.
    void onTutor() { tutorObject = {}; }

private:
    friend class LevelReader;
    friend class LevelWriter;

    template <typename Test>
    Cells cellsWhere(Test test) const;

    int id;
    int type = LevelType::NORMAL;
    int width = 9;
    int height = 9;
    std::vector<std::vector<Ref<LevelCell>>> matrix;
    LevelTargets targets;
    TutorObject tutorObject;
    int moves = 0;
    Ref<LevelObject> availableObjects;
    Ref<LevelObjectGroup> additionObjects;
    Ref<Item> suggestedBoost;
    SpawnQueue spawnQueue;
    std::unique_ptr<LevelMoveUpSettings> moveUpSettings;
    std::unique_ptr<LevelDropDownSettings> dropDownSettings;
    Value beltData;
    int difficulty = 1;
    Ref<LevelColors> colors;
    Ref<LevelColors> colorsEase;
    std::vector<Ref<Item>> boostAvailable;
    std::vector<Ref<Item>> startBoosts;
};

}
