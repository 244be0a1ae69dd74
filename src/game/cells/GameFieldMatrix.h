#pragma once

#include "game/cells/GameBelt.h"
#include "game/cells/GameCell.h"
#include "game/combinations/Combination.h"
#include "game/combinations/CombinationCandidate.h"

#include <map>
#include <memory>
#include <optional>

namespace quenbrook {

class CombinationFinder;
class GameFieldCanvas;
class GameFieldController;
class GameObjectFactory;
class Level;

// The board model of one level: a grid of cells, and registers through which the mechanics of a turn find
// their pieces without a scan. Registers are live lists in the order in which the pieces came.
class GameFieldMatrix : public Counted, public IFinalizable {
public:
    GameFieldMatrix(GameFieldCanvas& gameField, int width, int height);
    ~GameFieldMatrix() override;
    void free() override;

    // Fills the board for the start of a level.
    void generate(GameObjectFactory& factory);

    int getWidth() const { return width; }
    int getHeight() const { return height; }
    const Level& getLevel() const;
    GameFieldController& getController() const;

    // Column by column from the left, each from the top.
    const std::vector<Ref<GameCell>>& getCells() const { return cells; }
    // Cells and pieces; none off the board
    GameCell* getCell(int x, int y) const;
    GameCell* getCellOnPosition(const std::optional<Position>& position) const;
    GameCell& setCell(Ref<GameCell> cell, const Position& position);
    GameObject* getObject(int x, int y) const;
    GameObject* getObjectOnPosition(const std::optional<Position>& position) const;
    GameCellObject* getCellObject(int x, int y) const;
    GameCell* getCenterCell() const { return getCell(width / 2, height / 2); }
    // Whether nothing above it in its column belongs to the board.
    bool isCellIsTop(const Position& position) const;
    // A plain chip that nothing covers, drawn at random.
    GameObject* getRandomObjectToChange() const;
    GameCell* getPortalTo(const GameCell& fromCell) const;
    const std::map<GameCell*, GameCell*>& getPortals() const { return portals; }

    // The search
    std::optional<CombinationCandidate> findCandidate() const;
    Combinations findCombinations(const GameObjects* swapedObjects = nullptr, bool onlyFirst = false) const;

    // How many pieces of a runtime type there are.
    int getObjectsCountById(int objectId) const;

    // The registers
    const GameObjects& getAllCheesecakes() const { return allCheesecakes; }
    const GameObjects& getAllMonsters() const { return allMonsters; }
    const GameObjects& getAllDropDownObjects() const { return allDropDown; }
    const GameObjects& getAllTimeBombs() const { return allTimeBombs; }
    const std::vector<GameCell*>& getAllColorChangers() const { return allColorChangers; }
    const GameObjects& getAllSpinners() const { return allSpinners; }
    const GameObjects& getAllBoxes() const { return allBoxes; }
    const GameObjects& getAllMilk() const { return allMilk; }
    const GameObjects& getAllObjectBreakers() const { return allObjectBreakers; }
    const GameObjects& getAllMilkGenerator() const { return allMilkGenerator; }
    GameObjects& getAllFindObjects() { return allFindObjects; }
    const std::vector<Ref<GameBelt>>& getAllBelts() const { return belts; }
    const std::map<int, GameObjects>& getAllSwapper() const { return allPieceSwappers; }
    const GameObjects& getAllTopObjectsDisplayCases() const { return allTopObjectsDisplayCase; }
    const GameObjects& getAllPotions() const { return allPotions; }
    const GameObjects& getAllCageGenerators() const { return allCageGenerators; }
    const GameObjects& getAllChainGenerators() const { return allChainGenerators; }
    const GameObjects& getAllCellChainGenerators() const { return allCellChainGenerators; }
    const std::vector<GameCell*>& getGeneratorCells() const { return generatorCells; }

    // Called by the cells' setters only.
    void onAddObject(GameObject* object);
    void onRemoveObject(GameObject* object);

private:
    friend class BoardGenerator;

    // None for kinds that are only counted.
    GameObjects* registerOf(const GameObject& object);

    std::unique_ptr<CombinationFinder> combinationFinder;
    int width;
    int height;
    GameFieldCanvas& gameField;
    std::vector<Ref<GameCell>> cells;
    std::vector<GameCell*> generatorCells;
    std::map<GameCell*, GameCell*> portals;
    std::map<int, int> objectsCount;
    GameObjects allCheesecakes;
    GameObjects allMonsters;
    GameObjects allDropDown;
    GameObjects allTimeBombs;
    std::vector<GameCell*> allColorChangers;
    GameObjects allSpinners;
    GameObjects allBoxes;
    GameObjects allMilk;
    GameObjects allObjectBreakers;
    GameObjects allMilkGenerator;
    GameObjects allFindObjects;
    std::vector<Ref<GameBelt>> belts;
    std::map<int, GameObjects> allPieceSwappers;
    GameObjects allTopObjectsDisplayCase;
    GameObjects allPotions;
    GameObjects allCageGenerators;
    GameObjects allChainGenerators;
    GameObjects allCellChainGenerators;
};

}
