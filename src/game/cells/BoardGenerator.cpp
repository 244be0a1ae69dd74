/*
 * Builds the opening board of a level in passes whose order matters. The scan creates the cells,
 * puts down the fixed pieces and notes in masters, beltCells and randomCells which cells need more
 * work. Once the cells exist, belts are linked and large pieces are spread over their neighbours;
 * then hidden targets are placed and the random cells are drawn, with a limit on the passes.
 * Portals and walls come last. The lists aren't reset at the start, so an instance serves one
 * generate().
 */
#include "game/cells/BoardGenerator.h"

#include "game/GameConst.h"
#include "game/cells/FindPlaces.h"
#include "game/combinations/CombinationFinder.h"
#include "game/gameObjects/GameCellBelt.h"
#include "game/gameObjects/GameCellObjectColorChanger.h"
#include "game/gameObjects/GameCellObjectPieceSwapper.h"
#include "game/gameObjects/GameCellObjectSpinner.h"
#include "game/gameObjects/GameFindObject.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "game/gameObjects/GameObjectPlateWithChocoRect.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/logic/LogicOperationAddNewObjects.h"
#include "global/logs/Log.h"
#include "platform/base/Random.h"
#include "staticData/levels/Level.h"

#include <algorithm>

namespace quenbrook {

namespace {

// After the last draw the piece stays, even if it still stands in a match.
constexpr int MAX_DRAWS = 100;
constexpr int MAX_PASSES = 10;

bool isDrawn(const LevelObject& object)
{
    return dynamic_cast<const LevelObjectGroup*>(&object) || GameObjectType::isMonster(object.getId()) ||
           GameObjectType::isDropDown(object.getId());
}

bool isMaster(int id)
{
    return id == GameObjectType::BROWNIE_PLATE_MASTER || id == GameObjectType::BROWNIE_PLATE_RECT_MASTER ||
           id == GameObjectType::BUCKET_MASTER || id == GameObjectType::STONE_GENERATOR_MASTER;
}

}

BoardGenerator::BoardGenerator(GameFieldMatrix& board, GameFieldCanvas& canvas, GameObjectFactory& factory)
    : board(board), canvas(canvas), factory(factory), level(board.getLevel())
{
}

void BoardGenerator::generate()
{
    for (int x = 0; x < board.getWidth(); ++x)
        for (int y = 0; y < board.getHeight(); ++y)
            makeCell(*level.getCell(x, y), Position::ofGamePosition(x, y));
    makeBelts();
    // Must come before the erase below: the cells that a master covers now hold a piece and so
    // drop out of the random fill, which would otherwise overwrite the master there.
    spreadMasters();
    std::erase_if(randomCells, [](const GameCell* cell) { return cell->getObject() != nullptr; });
    placeFindObjects();
    fill();
    // The fill doesn't see them yet.
    makePortals();
    makeWalls();
}

void BoardGenerator::makeCell(LevelCell& levelCell, const Position& position)
{
    GameCell& cell = board.setCell(make<GameCell>(board, position, levelCell), position);
    if (cell.isObjectGenerator())
        board.generatorCells.push_back(&cell);
    placeCellObject(cell, levelCell);
    placeMainObject(cell, levelCell);
}

void BoardGenerator::placeCellObject(GameCell& cell, const LevelCell& levelCell)
{
    if (LevelObject* object = levelCell.getCellLevelObject()) {
        Ref<GameObject> piece = factory.of(nullptr, cell.getPosition(), object);
        cell.setCellObject(Ref(dynamic_cast<GameCellObject*>(piece.get())));
        if (dynamic_cast<GameCellObjectColorChanger*>(piece.get()))
            board.allColorChangers.push_back(&cell);
        else if (dynamic_cast<GameCellObjectSpinner*>(piece.get()))
            board.allSpinners.push_back(piece);
        else if (auto* swapper = dynamic_cast<GameCellObjectPieceSwapper*>(piece.get()))
            board.allPieceSwappers[swapper->color].push_back(piece);
    }
    if (GameCellBelt::isDirection(cell.getBeltType())) {
        Ref<GameCellBelt> belt = make<GameCellBelt>(cell.getBeltType());
        belt->redraw();
        belt->setPosition(cell.getPosition());
        cell.setCellObject(belt);
        // Only noted here, since the next cell of the ribbon may not exist yet; makeBelts() links
        // them.
        beltCells.push_back(&cell);
    }
}

// Takes one of four ways: master, fixed piece, group with a colour index, or a note for the random
// fill. The last two need a playing cell; a fixed piece doesn't.
void BoardGenerator::placeMainObject(GameCell& cell, LevelCell& levelCell)
{
    LevelObject* object = levelCell.getLevelObject();
    if (object && isMaster(object->getId()))
        return placeMaster(cell, levelCell);

    auto* group = dynamic_cast<LevelObjectGroup*>(object);
    if (object && !isDrawn(*object))
        cell.setObject(factory.of(&levelCell, cell.getPosition()));
    else if (group && levelCell.isPlaying() && levelCell.getColorIndexInObject() != 0) {
        // Placed during the scan, so the cell stays out of randomCells and the fill doesn't redraw
        // it. Index 0 means no shared colour and leaves the group to the fill.
        LevelObject* member = group->get(colorsOfIndex(levelCell.getColorIndexInObject()), nullptr, &board);
        cell.setObject(factory.of(&levelCell, cell.getPosition(), member));
    } else if (object && levelCell.isPlaying())
        randomCells.push_back(&cell);

    if (LevelObject* top = levelCell.getTopLevelObject()) {
        Ref<GameObject> piece = factory.of(nullptr, cell.getPosition(), top);
        cell.setTopObject(Ref(dynamic_cast<GameTopObject*>(piece.get())));
    }
}

void BoardGenerator::placeMaster(GameCell& cell, LevelCell& levelCell)
{
    const LevelObject& object = *levelCell.getLevelObject();
    // Of the other kinds, 0 is a part that its master covers.
    if (object.getState() == 0 && object.getId() != GameObjectType::BROWNIE_PLATE_RECT_MASTER)
        return;
    Ref<GameObject> piece = factory.of(&levelCell, cell.getPosition());
    if (!piece)
        return;
    if (auto* bucket = dynamic_cast<GameObjectBucket*>(piece.get()))
        bucket->setAvailableGroup(levelCell.getIdGeneratedObject());
    cell.setObject(piece);
    masters.push_back(&cell);
}

// One colour for all cells of an index, as long as there are free ones another than those of other indexes.
LevelColors& BoardGenerator::colorsOfIndex(int index)
{
    // The lookup itself inserts an empty entry for a new index, which is why the loop below skips
    // null ones.
    Ref<LevelColors>& colors = indexColors[index];
    if (colors)
        return *colors;
    std::vector<int> taken;
    for (const auto& [other, given] : indexColors)
        if (given)
            taken.push_back(given->getAll().front().getColor());
    // With all colours taken, the exclusion is dropped: of 4 colours, the first four indexes get
    // one each and the fifth repeats one of them.
    if (taken.size() >= level.getAvailableColors().getAll().size())
        taken.clear();
    colors = make<LevelColors>();
    colors->add(LevelObjectColor(level.getAvailableColors().getRandom(taken), 1));
    return *colors;
}

// Lets the cells around a master hold the same object as the master's own cell. A piece without
// its own list of cells covers 2 by 2: a master at (3,4) also fills (4,4), (3,5) and (4,5).
void BoardGenerator::spreadMasters()
{
    for (GameCell* master : masters) {
        Ref<GameObject> piece(master->getObject());
        std::vector<GameConst::Step> others = {{1, 0}, {0, 1}, {1, 1}};
        if (auto* bar = dynamic_cast<GameObjectPlateWithChocoRect*>(piece.get()))
            others = bar->getCellsSlave();
        const Position& position = master->getPosition();
        for (const GameConst::Step& step : others)
            if (GameCell* cell = board.getCell(position.getGameX() + step.x, position.getGameY() + step.y)) {
                // Clearing through the setter takes a piece from the scan out of the registers.
                // The master then enters without being registered, as its own cell has already
                // done that.
                cell->setObject(nullptr);
                cell->moveObject(piece);
            }
    }
}

// Follows each ribbon from the first cell left in the list until the next one is no longer in it,
// as on coming back to the start. A ring over (0,0), (1,0), (1,1), (0,1) gives a belt of these
// four in that order, though the scan noted (0,1) second.
void BoardGenerator::makeBelts()
{
    while (!beltCells.empty()) {
        Ref<GameBelt> belt = make<GameBelt>();
        GameCell* cell = beltCells.front();
        for (auto left = beltCells.begin(); left != beltCells.end();) {
            // This invalidates the iterator; the search below sets it anew before the loop tests
            // it.
            beltCells.erase(left);
            belt->push(Ref(cell));
            cell = nextOnBelt(*cell);
            left = std::ranges::find(beltCells, cell);
        }
        board.belts.push_back(belt);
    }
}

GameCell* BoardGenerator::nextOnBelt(const GameCell& cell) const
{
    const GameConst::Step step = static_cast<GameCellBelt&>(*cell.getCellObject()).getToPoint();
    const Position& position = cell.getPosition();
    GameCell* next = board.getCell(position.getGameX() + step.x, position.getGameY() + step.y);
    if (next && dynamic_cast<GameCellBelt*>(next->getCellObject()))
        return next;
    const Value& jumps = level.getBeltData();
    if (!jumps.isPresent())
        log("ERROR: Must be belt data in level " + std::to_string(level.getId()));
    // Where no belt adjoins, the level's jumps lead on: from [5,2] to [0,2] takes the ribbon from
    // cell (5,2) to cell (0,2).
    for (const Value& jump : jumps.values())
        if (jump["from"][0].toInt() == position.getGameX() && jump["from"][1].toInt() == position.getGameY())
            return board.getCell(jump["to"][0].toInt(), jump["to"][1].toInt());
    // Null or a cell without a belt; neither is in beltCells, so makeBelts() ends the ribbon here.
    return next;
}

void BoardGenerator::placeFindObjects()
{
    const ObjectCount* target = level.getTargets().getNeedObjectById(GameObjectType::FIND_OBJECT);
    if (!target || target->getCount() <= 0)
        return;
    const std::vector<FindPlaces::Place> places =
        FindPlaces(level).choose(static_cast<size_t>(target->getCount()));
    for (const FindPlaces::Place& place : places) {
        GameCell& cell = *board.getCell(place.x, place.y);
        // Width in tens and height in units, the form that FindPlaces reads: 2 by 3 gives 23.
        Ref<GameFindObject> object = make<GameFindObject>(place.width * 10 + place.height);
        object->setPosition(cell.getPosition());
        object->redraw();
        cell.setFindObject(object);
    }
}

void BoardGenerator::fill()
{
    // objectFor() stops giving monsters and drop-downs at their limit, so the order decides which
    // cells get them; without the shuffle the left columns would come first.
    Random::current().shuffle(randomCells);
    Ref<LogicOperationAddNewObjects> refill = make<LogicOperationAddNewObjects>(canvas);
    int passes = 0;
    do {
        for (GameCell* cell : randomCells)
            drawPiece(*cell);
        ++passes;
    } while (passes < MAX_PASSES && refill->getAvailableCells(true).empty() && !board.findCandidate());
}

// Again and again, while it stands in a ready match.
void BoardGenerator::drawPiece(GameCell& cell)
{
    LevelCell& levelCell = *level.getCell(cell.getPosition().getGameX(), cell.getPosition().getGameY());
    for (int draws = 0; draws < MAX_DRAWS; ++draws) {
        cell.setObject(factory.of(&levelCell, cell.getPosition(), objectFor(levelCell), false));
        if (!board.combinationFinder->isCombinationForCell(&cell))
            break;
    }
    if (cell.getObject())
        cell.getObject()->redraw();
}

// Keeps to the level's limits while the board fills. With a start count of 3, a monster cell
// reached when three are registered gets the level's general objects instead of its own. Without
// settings there is no limit. The cell must have an object, as those in randomCells do.
LevelObject* BoardGenerator::objectFor(LevelCell& levelCell) const
{
    LevelObject* own = levelCell.getLevelObject();
    const LevelMoveUpSettings* monsters = level.getMoveUpSettings();
    const LevelDropDownSettings* dropDowns = level.getDropDownSettings();
    const bool hasEnough =
        (GameObjectType::isMonster(own->getId()) && monsters &&
         static_cast<int>(board.getAllMonsters().size()) >= monsters->getStartCount()) ||
        (GameObjectType::isDropDown(own->getId()) && dropDowns &&
         static_cast<int>(board.getAllDropDownObjects().size()) >= dropDowns->getMaxCount());
    return hasEnough ? level.getAvailableObjects() : own;
}

void BoardGenerator::makePortals()
{
    for (const auto& [id, ends] : level.getAllPortals()) {
        GameCell* in = nullptr;
        GameCell* out = nullptr;
        for (const Ref<LevelCell>& end : ends) {
            GameCell* cell = board.getCell(end->getX(), end->getY());
            cell->setPortalType(end->getPortal()->getType());
            (cell->getPortalType() == GameCell::PORTAL_IN ? in : out) = cell;
        }
        // Keyed by the entrance, which getPortalTo() looks up; an id that lacks either end gives
        // no link.
        if (in && out)
            board.portals[in] = out;
    }
}

void BoardGenerator::makeWalls()
{
    for (const auto& [levelCell, walls] : level.getAllWalls())
        if (GameCell* cell = board.getCell(levelCell->getX(), levelCell->getY()))
            cell->setWalls(walls);
}

}
