// What a hit does to each kind of piece.

#include "core/Game.h"
#include "game/GameConst.h"
#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/BoardPlaces.h"
#include "game/canvas/EffectsContent.h"
#include "game/canvas/GameFieldCanvas.h"
#include "game/canvas/ObjectsSpriteContainer.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameCellStone.h"
#include "game/gameObjects/GameCellStoneCellGenerator.h"
#include "game/gameObjects/GameDualColorObject.h"
#include "game/gameObjects/GameObjectBreaker.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectCaramelMarshmellow.h"
#include "game/gameObjects/GameObjectChainGenerator.h"
#include "game/gameObjects/GameObjectColorHat.h"
#include "game/gameObjects/GameObjectColorPie.h"
#include "game/gameObjects/GameObjectColorPie3.h"
#include "game/gameObjects/GameObjectColoredLetter.h"
#include "game/gameObjects/GameObjectFactory.h"
#include "game/gameObjects/GameObjectFog.h"
#include "game/gameObjects/GameObjectFoodColoring.h"
#include "game/gameObjects/GameObjectGenerator.h"
#include "game/gameObjects/GameObjectLock.h"
#include "game/gameObjects/GameObjectPlateWithChoco.h"
#include "game/gameObjects/GameObjectPlateWithChocoRect.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/gameObjects/GameObjectStoneGenerator.h"
#include "game/gameObjects/GameObjectSugarCookie.h"
#include "game/gameObjects/GameObjectSunMoon.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "game/gameObjects/GameTopObjectChain.h"
#include "game/logic/LogicOperationDestroy.h"
#include "game/logic/LogicOperationUpdateChainGenerators.h"
#include "otherutils/Utils.h"
#include "platform/base/Random.h"
#include "staticData/levels/Level.h"
#include "staticData/levels/LevelObjectGroup.h"
#include "swfParser/Builders.h"
#include "utils/MathExt.h"

namespace quenbrook {

namespace {

// The range for a cookie's random colour. It starts at 1 because 0 means no colour.
constexpr int FIRST_COLOR = 1;
constexpr int LAST_COLOR = GameObjectType::COLOR_YELLOW;

bool isInSquare(const GameObject& target, const GameObject& piece)
{
    // The target's own cell and the eight around it, corners included. From (3, 3), a piece at (4,
    // 2) counts and one at (5, 3) does not.
    return std::abs(target.getPosition()->getGameX() - piece.getPosition()->getGameX()) <= 1 &&
           std::abs(target.getPosition()->getGameY() - piece.getPosition()->getGameY()) <= 1;
}

}

// Applies what a hit does to this kind of piece. The piece may have left its cell already, as
// after destroyPiece(), or still stand there. The combination is null when a neighbour caused the
// hit. A pie's state is the number of colours it has left, and kinds without a branch need nothing
// more.
void LogicOperationDestroy::onDestroyObject(GameObject& piece, Combination* combination)
{
    // A replacement ends the rule: the new piece takes the cell, and no change of state is
    // recorded for the old one.
    if (Ref<GameObject> replacement = replacementOf(piece)) {
        GameCell& cell = cellOf(piece);
        replacement->setPosition(piece.getPosition());
        replacement->redraw();
        cell.setObject(replacement);
        added.addAdded(*replacement, &cell, nullptr, &piece);
        return;
    }
    if (auto* letter = dynamic_cast<GameObjectColoredLetter*>(&piece)) {
        if (letter->getColor() != 0)
            letter->removeColor();
    } else if (dynamic_cast<GameObjectLock*>(&piece)) {
        // The state stops at 0.
        if (piece.getState() >= 1)
            changeState(piece, piece.getState() - 1, combination);
    } else if (dynamic_cast<GameObjectFoodColoring*>(&piece))
        colorWith(piece, combination);
    else if (dynamic_cast<GameObjectGenerator*>(&piece))
        chargeGenerator(piece, combination);
    else if (dynamic_cast<GameObjectSunMoon*>(&piece))
        turnSunMoon(piece, combination);
    else if (dynamic_cast<GameObjectFog*>(&piece))
        gameField.onMilkDestroy();
    else if (auto* pie = dynamic_cast<GameObjectColorPie*>(&piece))
        changeState(piece, static_cast<int>(pie->getColors().size()), combination);
    else if (auto* pie3 = dynamic_cast<GameObjectColorPie3*>(&piece))
        changeState(piece, static_cast<int>(pie3->getColors().size()), combination);
    else if (dynamic_cast<GameObjectChainGenerator*>(&piece)) {
        // At 0 no state is left to lose, but the generator is still handed on below with each hit.
        if (piece.getState() != 0)
            changeState(piece, piece.getState() - 1, combination);
        gameField.getLogicUpdateChainGenerator().addChainGenerator(piece);
    } else if (auto* dual = dynamic_cast<GameDualColorObject*>(&piece)) {
        // Its halves are redrawn when the record is shown.
        if (!dual->isComplete())
            changed.push_back({Ref(&piece), 1, Ref(combination)});
    } else if (isAny<GameObjectPlateWithChoco, GameObjectPlateWithChocoRect>(piece))
        takeFromPlate(piece);
    else if (dynamic_cast<GameObjectStoneGenerator*>(&piece))
        giveStone(piece);
    else if (dynamic_cast<GameObjectBucket*>(&piece))
        fillBucket(piece, combination);
    else if (dynamic_cast<GameObjectBreaker*>(&piece))
        crackAround(piece);
}

// What stands in its place at once, or none.
Ref<GameObject> LogicOperationDestroy::replacementOf(GameObject& piece)
{
    // A stone at 3 gives way to a new one at 2. At 1 nothing follows, and the stone is gone.
    if (dynamic_cast<GameObjectStone*>(&piece) && piece.getState() > 1)
        return make<GameObjectStone>(piece.getState() - 1);
    // The flag is set at the first replacement, so the same cookie cannot turn into a second chip.
    if (auto* cookie = dynamic_cast<GameObjectSugarCookie*>(&piece); cookie && !cookie->isUpdated) {
        cookie->isUpdated = true;
        return make<GameColorObject>(getColorForCookie(piece));
    }
    // A chip cracked by crackAround() is followed by a new one of its colour instead of an empty
    // cell.
    if (auto* chip = dynamic_cast<GameColorObject*>(&piece); chip && chip->isBroken())
        return make<GameColorObject>(chip->getColor());
    // The fog left here is a piece of its own and takes a further hit to clear.
    if (dynamic_cast<GameObjectCaramelMarshmellow*>(&piece))
        return make<GameObjectFog>();
    if (dynamic_cast<GameObjectColorHat*>(&piece)) {
        // What comes out of a hat is drawn from a group that depends on the level.
        LevelObjectGroup& group =
            GameObjectColorHat::getAvailableGroup(*gameField.getController().getLevel());
        return gameField.getObjectsFactory().of(nullptr, piece.getPosition(), &group, false);
    }
    return nullptr;
}

// 0 when no match reaches it.
int LogicOperationDestroy::getColorForCookie(const GameObject& cookie)
{
    // One match within reach is enough, but the colour is that of the last combination that
    // touches the square, whatever its type. With a match of colour 2 and a bomb's blast after it
    // in the list, the blast falls back on the last colour, which is 2 again.
    bool isReached = false;
    int color = 0;
    for (const Ref<Combination>& combination : combinations)
        for (const Ref<GameObject>& member : combination->getObjects())
            if (isInSquare(cookie, *member)) {
                isReached |= CombinationType::isMatchCombination(combination->getType());
                color = getColorOfCombination(cookie, *combination);
            }
    return isReached ? color : 0;
}

int LogicOperationDestroy::getColorOfCombination(const GameObject& target, const Combination& combination)
{
    int color = 0;
    // Only members next to the target count, and the last coloured one among them decides.
    for (const Ref<GameObject>& member : combination.getObjects())
        if (auto* colored = dynamic_cast<GameColorObject*>(member.get());
            colored && isInSquare(target, *colored))
            color = colored->getColor();
    // The members of a bomb combination do not set the colour. The last one given is used again,
    // or a random one when there is none yet.
    if (color == 0 || CombinationType::isBombCombination(combination.getType()))
        color = lastType > 0 ? lastType : MathExt::getRandom(FIRST_COLOR, LAST_COLOR);
    // Remembered for the next call. activate() asks for a cookie's colour once and replacementOf()
    // asks again, and a random draw must come out the same both times.
    return lastType = color;
}

void LogicOperationDestroy::turnSunMoon(GameObject& piece, Combination* combination)
{
    // State 1 turns to 2, and any other state turns to 1.
    changeState(piece, piece.getState() == 1 ? 2 : 1, combination);
    // Only the turn to 2 gives a piece, so two hits in a row give one.
    if (piece.getState() == 1)
        return;
    Ref<GameObjectSunMoon> given = make<GameObjectSunMoon>();
    given->setState(0);
    showReleased(*given, piece);
}

void LogicOperationDestroy::colorWith(GameObject& piece, Combination* combination)
{
    auto& coloring = static_cast<GameObjectFoodColoring&>(piece);
    // At the maximum this hit sets the colouring off. It repaints the first colour met in the
    // wave, or a random one of the level's colours when no match left any.
    if (coloring.isMaxState()) {
        const int color = colors.empty()
                              ? gameField.getController().getLevel()->getAvailableColors().getRandom()
                              : colors.front();
        // The pieces are only listed here with their new colour; this step does not repaint them.
        for (const Ref<GameObject>& dyed :
             CombinationBuilder::getAllObjectsByColor(*gameField.getMatrix(), color))
            changedColors.push_back(
                {Ref(static_cast<GameColorObject*>(dyed.get())), coloring.getColor(), Ref(&piece)});
    }
    // The state may pass the maximum by one. With a maximum of 4, the hit at 4 still records a
    // change to 5, and a hit at 5 records none.
    if (piece.getState() <= coloring.getMaxState())
        changeState(piece, piece.getState() + 1, combination);
}

void LogicOperationDestroy::takeFromPlate(GameObject& plate)
{
    // An empty plate gives nothing.
    if (plate.getState() <= 0)
        return;
    Ref<GameObject> given = make<GameObjectPlateWithChoco>(0);
    showReleased(*given, plate);
    // showReleased() has just pushed the record of the given piece, so back() is its combination.
    // Another record pushed in between would tie the change to the wrong one.
    changeState(plate, plate.getState() - 1, destroyed.back().getCombination());
    // From 2, the first hit leaves 1, and the second empties the plate and takes it off the board.
    if (plate.getState() > 0)
        return;

    // The cells let go of the plate in the loop, and it is still needed for the record after that.
    const Ref<GameObject> keep(&plate);
    const Position& corner = *plate.getPosition();
    // The plate lies on two by two cells from its corner, and each that still holds it has to be
    // cleared.
    for (int x = 0; x <= 1; ++x)
        for (int y = 0; y <= 1; ++y)
            if (GameCell* cell = gameField.getMatrix()->getCell(corner.getGameX() + x, corner.getGameY() + y))
                if (cell->getObject() == &plate)
                    // It was registered once.
                    x + y == 0 ? cell->setObject(nullptr) : cell->moveObject(nullptr);
    Ref<Combination> empty = make<Combination>(GameObjects{keep}, keep, CombinationType::REMOVE_PLATE);
    record(plate, *empty);
}

void LogicOperationDestroy::giveStone(GameObject& generator)
{
    Ref<GameObject> stone = make<GameObjectStone>(1);
    // Called before moveTo(), because it sets the stone's position, from which the shift to the
    // middle is counted.
    showReleased(*stone, generator);
    // It comes out of the middle.
    stone->moveTo(Point{stone->x(), stone->y()} + HALF_CELL);
    // Pushed directly, since the state stays as it was and changeState() would drop the entry. The
    // combination is again that of the record showReleased() has just made.
    changed.push_back({Ref(&generator), generator.getState(), Ref(destroyed.back().getCombination())});
}

void LogicOperationDestroy::chargeGenerator(GameObject& piece, Combination* combination)
{
    auto& generator = static_cast<GameObjectGenerator&>(piece);
    // A full generator takes no further charge.
    if (generator.getState() >= generator.getMaxState())
        return;
    changeState(piece, piece.getState() + 1, combination);
    LevelObject* kind = generator.getGeneratedLevelObject();
    // It fires on the very hit that fills it: with a maximum of 3, hits at 0 and 1 only charge it,
    // and the one at 2 fires. With nothing to generate it just stays full.
    if (!generator.isMaxState() || !kind)
        return;

    // The generator is one of its own targets, so throwPiece() replaces it in its cell while it is
    // still in use here.
    const Ref<GameObject> keep(&piece);
    // Excluded from the random choice, for it is added to the targets by hand below and would
    // otherwise be thrown at twice.
    excludeGenerated.push_back(keep);
    GameObjects targets = gameField.getRandomObjectsToGenerate(
        0, GameObjectGenerator::GENERATED_OBJECTS_COUNT, &excludeGenerated);
    targets.push_back(keep);
    Ref<Combination> generated = make<Combination>(targets, keep, CombinationType::OBJECT_GENERATOR);
    // If destroyCombinations() is still walking the list, it gets to this one too. The cells in
    // excludeCell then turn the hits away, and the new pieces stay.
    combinations.push_back(generated);
    for (const Ref<GameObject>& target : targets) {
        throwPiece(*target, *kind, piece);
        // A target may itself have been added earlier in this wave. It has left the board now and
        // must not be listed as added.
        added.delFromAdded(*target);
        record(*target, *generated);
    }
}

void LogicOperationDestroy::fillBucket(GameObject& piece, Combination* combination)
{
    GameObjects& filled = gameField.getBucketObjects();
    const Ref<GameObject> keep(&piece);
    // A bucket on the canvas's list has had its fill and takes no second one while it is listed.
    if (Utils::contains(filled, keep))
        return;
    filled.push_back(keep);
    auto& bucket = static_cast<GameObjectBucket&>(piece);
    bucket.fill();
    if (!bucket.isMaxState())
        return;
    // Reset before the group is checked, so a full bucket with nothing to give starts over as
    // well.
    bucket.resetState();
    if (!bucket.getAvailableGroup())
        return;

    // The bucket stays on the board and must not be picked as a target of its own throw.
    excludeGenerated.push_back(keep);
    for (const Ref<GameObject>& target : gameField.getRandomObjectsToGenerate(
             0, GameObjectBucket::GENERATED_OBJECTS_COUNT, &excludeGenerated)) {
        throwPiece(*target, *bucket.getAvailableGroup(), piece);
        added.delFromAdded(*target);
        // The combination being walked may still list the target, whose cell now holds the new
        // piece.
        if (combination)
            Utils::removeFromArray(combination->getObjects(), target);
        // Unlike a generator's targets, these get no destroy record and are freed here.
        target->free();
    }
}

// A new piece flies onto the cell of another and takes its place.
void LogicOperationDestroy::throwPiece(const GameObject& target, LevelObject& kind, GameObject& creator)
{
    GameCell& cell = cellOf(target);
    Ref<GameObject> piece = gameField.getObjectsFactory().of(nullptr, target.getPosition(), &kind);
    // Two lists guard the new piece: excludeCell keeps later members of combinations from hitting
    // its cell, and excludeGenerated keeps later throws in this wave from choosing it.
    excludeCell.push_back(&cell);
    cell.setObject(piece);
    excludeGenerated.push_back(piece);
    // The creator's cell is found by position, so this also holds when the new piece has just
    // taken the creator's own place.
    added.addAdded(*piece, &cellOf(creator), &cell, &creator, true);
}

void LogicOperationDestroy::crackAround(GameObject& breaker)
{
    // The art points to the left.
    static constexpr double ANGLES[] = {0, 90, 180, 270};
    // The breaker may have left its cell by now, but it keeps the position from which the
    // neighbours are counted.
    const Position& place = *breaker.getPosition();
    // Entry n of the angles belongs to direction n, so both tables must keep the same order, and
    // there may be no more directions than angles.
    for (size_t side = 0; side < GameConst::NEAR_DIRECTIONS.size(); ++side) {
        const GameConst::Step& step = GameConst::NEAR_DIRECTIONS[side];
        GameObject* piece =
            gameField.getMatrix()->getObject(place.getGameX() + step.x, place.getGameY() + step.y);
        // Only plain chips crack, which also makes the cast below valid.
        if (!piece || !GameObjectType::isCommon(piece->getType()))
            continue;
        auto& chip = static_cast<GameColorObject&>(*piece);
        // A second breaker does nothing more to a chip that is cracked already.
        if (chip.isBroken())
            continue;
        // If no clip comes back, only the effect is lost; the chip is cracked all the same.
        if (ClipAnim* attack = gameField.getEffectsContent().playAnimationClip(
                $anim("complex_33_line", {}, "attack"), place))
            attack->setRotation(MathExt::getRadians(ANGLES[side]));
        // replacementOf() looks for this flag at the chip's next hit.
        chip.setBroken(true);
        chip.redrawBroken();
    }
}

void LogicOperationDestroy::onDestroyObjectOnCell(GameCell& cell, const GameObject& piece,
                                                  Combination& combination)
{
    // Holds the object after the cell drops it, for the record at the end.
    const Ref<GameCellObject> under(cell.getCellObject());
    // What was laid there in this wave waits for the next one. Without this, a stone just spread
    // onto a cell could go again at once.
    if (!under || !under->isDestroyWithMainObject(piece) || added.exists(*under))
        return;
    if (dynamic_cast<GameCellStoneCellGenerator*>(under.get())) {
        // Emptied first, because spreadStones() begins with this very cell and passes over cells
        // that already have a cell object.
        cell.setCellObject(nullptr);
        spreadStones(cell, *under);
    } else if (under->getState() > 1) {
        // A new object one state lower takes its place: 3 gives 2. At 1 the cell is left bare.
        Ref<GameCellStone> stone = make<GameCellStone>(under->getState() - 1);
        stone->redraw();
        stone->setPosition(cell.getPosition());
        cell.setCellObject(stone);
        added.addAdded(*stone, &cell, nullptr);
    } else
        cell.setCellObject(nullptr);
    record(*under, combination);
}

void LogicOperationDestroy::spreadStones(GameCell& centre, GameObject& generator)
{
    constexpr int ID = GameObjectType::STONE_CELL;
    GameFieldController& controller = gameField.getController();
    // The centre and its four sides, without the corners, so at most five stones are laid.
    for (GameConst::Step step :
         std::initializer_list<GameConst::Step>{{0, 0}, {-1, 0}, {0, -1}, {1, 0}, {0, 1}}) {
        const Position& place = centre.getPosition();
        GameCell* cell = gameField.getMatrix()->getCell(place.getGameX() + step.x, place.getGameY() + step.y);
        if (!cell || cell->isEmpty() || cell->isInvisible() || cell->getCellObject())
            continue;
        Ref<GameCellStone> stone = make<GameCellStone>(1);
        stone->redraw();
        stone->setPosition(cell->getPosition());
        cell->setCellObject(stone);
        added.addAdded(*stone, cell, nullptr, &generator);
        // The level may ask for these stones or not. An open target grows with each one laid: 10
        // becomes 15 when all five cells take a stone. A target already complete is left as it is.
        ObjectCount* target = controller.getLevel()->getTargets().getNeedObjectById(ID);
        if (target && !controller.getStats()->isTargetComplete(ID, gameField.getCollectingCount()))
            target->setCount(target->getCount() + 1);
    }
}

// Tells whether a cage or chain took the hit. On false nothing has changed, and the hit is left
// for the piece; other covers, a display case among them, are not touched.
bool LogicOperationDestroy::removeTopObject(GameCell& cell)
{
    // May be null. Otherwise it holds the cover until onRemoveChain() has had it.
    const Ref<GameTopObject> cover(cell.getTopObject());
    const bool isCage = dynamic_cast<GameTopObjectCage*>(cover.get());
    if (!isCage && !dynamic_cast<GameTopObjectChain*>(cover.get()))
        return false;
    recordAlone(*cover);
    cell.setTopObject(nullptr);
    if (isCage)
        gameField.onCageDestroy();
    else
        gameField.onRemoveChain(*cover);
    return true;
}

// It is collected at once and never stands on the board.
void LogicOperationDestroy::showReleased(GameObject& piece, const GameObject& source)
{
    piece.setPosition(source.getPosition());
    piece.redraw();
    gameField.getObjectsContent().addObject(cellOf(source), piece);
    // This must stay the last record pushed here: takeFromPlate() and giveStone() read it from the
    // end of the list right after the call.
    recordAlone(piece);
}

}
