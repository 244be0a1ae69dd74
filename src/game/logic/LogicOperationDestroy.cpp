/*
 * Runs one destruction wave over the board. run() finds the combinations, or takes those given by
 * a factory, then goes through potions, combination members, boxes, hidden objects, neighbours and
 * new specials in that order. The steps share the growing list of combinations, the records of
 * what was destroyed, added or changed, and the colours that the members leave for the neighbours.
 * A plain hit empties the cell, records the piece and then calls onDestroyObject() for the rule of
 * its kind. Specials come last because they fill only cells that are still empty.
 */
#include "game/logic/LogicOperationDestroy.h"

#include "game/canvas/GameFieldCanvas.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/BoostOnly.h"
#include "game/gameObjects/GameDualColorObject.h"
#include "game/gameObjects/GameFindObject.h"
#include "game/gameObjects/GameObjectBox.h"
#include "game/gameObjects/GameObjectBreaker.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectCaramelMarshmellow.h"
#include "game/gameObjects/GameObjectColorBomb9.h"
#include "game/gameObjects/GameObjectColorBombCol.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectColorBombX.h"
#include "game/gameObjects/GameObjectColorPie.h"
#include "game/gameObjects/GameObjectColorPie3.h"
#include "game/gameObjects/GameObjectColoredLetter.h"
#include "game/gameObjects/GameObjectDropDown.h"
#include "game/gameObjects/GameObjectFog.h"
#include "game/gameObjects/GameObjectFoodColoring.h"
#include "game/gameObjects/GameObjectGenerator.h"
#include "game/gameObjects/GameObjectJelly.h"
#include "game/gameObjects/GameObjectLock.h"
#include "game/gameObjects/GameObjectPlateWithChoco.h"
#include "game/gameObjects/GameObjectPlateWithChocoRect.h"
#include "game/gameObjects/GameObjectPotion.h"
#include "game/gameObjects/GameObjectPuzzle.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/gameObjects/GameObjectStoneGenerator.h"
#include "game/gameObjects/GameObjectSugarCookie.h"
#include "game/gameObjects/GameObjectSunMoon.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "game/gameObjects/GameTopObjectDisplayCase.h"
#include "game/logic/LogicNearActivate.h"
#include "game/logic/LogicOperationChangeToBombs.h"
#include "otherutils/Utils.h"
#include "platform/base/Random.h"

#include <algorithm>

namespace quenbrook {

namespace {

// Cages and chains take the hit for the piece under them.
bool isHeld(const GameCell& cell)
{
    // A display case does not hold: the piece under it is hit as if it had no cover.
    return cell.getTopObject() && !isAny<GameTopObjectDisplayCase>(*cell.getTopObject());
}

// The chip of this colour right above a piece, or none. A held one stays: nothing could open a cage over an
// empty cell.
Ref<GameObject> chipAbove(const GameFieldMatrix& matrix, const GameObject& piece, int color)
{
    // A missing cell above counts as no chip.
    const GameCell* cell = matrix.getCellOnPosition(piece.getPosition()->getTop());
    // A plain chip has its colour as its type, so the type is compared with the colour itself, and
    // isCommon() turns away colours that are not plain chips.
    const bool isChip =
        cell && cell->getObject() && cell->getObject()->getType() == color && GameObjectType::isCommon(color);
    return isChip && !isHeld(*cell) ? Ref(cell->getObject()) : nullptr;
}

}

LogicOperationDestroy::LogicOperationDestroy(GameFieldCanvas& gameField, GameObjects swaped)
    : LogicOperation(gameField), swaped(std::move(swaped))
{
}

Ref<LogicOperationDestroy> LogicOperationDestroy::ofBoost(GameFieldCanvas& gameField, Item& boost,
                                                          Combinations combinations)
{
    Ref<LogicOperationDestroy> wave = ofMegaBoom(gameField, std::move(combinations));
    wave->boost = Ref(&boost);
    return wave;
}

Ref<LogicOperationDestroy> LogicOperationDestroy::ofMegaBoom(GameFieldCanvas& gameField,
                                                             Combinations combinations)
{
    Ref<LogicOperationDestroy> wave = make<LogicOperationDestroy>(gameField);
    wave->combinations = std::move(combinations);
    // With the search off, run() starts from the given list, though potions and later rules can
    // still add to it.
    wave->isSearching = false;
    return wave;
}

LogicOperationResult LogicOperationDestroy::run()
{
    if (isSearching)
        combinations = gameField.getMatrix()->findCombinations(&swaped);
    // Potions come first, because a full one adds its blast to the list that destroyCombinations()
    // then walks.
    checkPotions();
    destroyCombinations();
    checkBoxes();
    checkFindObjects();
    activateNear();
    createSpecials();
    // Judged at the end, since a potion's blast may have filled a list that was empty at first.
    return result = combinations.empty() ? LogicOperationResult::NONE : LogicOperationResult::SUCCESS;
}

void LogicOperationDestroy::checkPotions()
{
    GameFieldMatrix& matrix = *gameField.getMatrix();
    for (const Ref<GameObject>& piece : matrix.getAllPotions()) {
        auto& potion = static_cast<GameObjectPotion&>(*piece);
        Ref<GameObject> chip = chipAbove(matrix, potion, potion.getColor());
        if (!chip)
            continue;
        // A full potion does not take the chip here: its blast joins the list and hits the board
        // later in the wave. Below the maximum it drinks the chip. With a maximum of 3, chips at
        // states 0, 1 and 2 bring it to 3, and the next one sets it off.
        if (potion.getState() == potion.getMaxState()) {
            const Combinations blast =
                CombinationBuilder::getPotionCombination(matrix, potion, potion.getColor());
            combinations.insert(combinations.end(), blast.begin(), blast.end());
            continue;
        }
        // It serves only as the reason in the records. As it never joins the list of combinations,
        // no later step walks it.
        Ref<Combination> drink =
            make<Combination>(GameObjects{chip}, piece, CombinationType::BOX_CREATE_LINE_BOMB);
        changeState(potion, potion.getState() + 1, drink.get());
        cellOf(*chip).setObject(nullptr);
        record(*chip, *drink);
    }
}

void LogicOperationDestroy::destroyCombinations()
{
    // Both lists change while they are walked: rules add combinations and take pieces out of them.
    for (size_t i = 0; i < combinations.size(); ++i) {
        // A copy of the reference, because a combination added during the walk can move the list's
        // storage.
        const Ref<Combination> combination = combinations[i];
        if (CombinationType::turnsPiecesIntoBombs(combination->getType())) {
            changeToBombs(*combination);
            continue;
        }
        GameObjects& members = combination->getObjects();
        // The index moves on only while the member is still in its slot. When a held piece is
        // taken out, the following one slides down: of A, B and C with B caged, slot 1 then holds
        // C, which is hit next.
        for (size_t next = 0; next < members.size();) {
            // Copied, because the hit may erase this entry, and a reference into the list would
            // then name another piece.
            const Ref<GameObject> member = members[next];
            destroyMember(member, *combination);
            if (next < members.size() && members[next] == member)
                ++next;
        }
        // Raised once for each combination that was hit member by member, not for one turned into
        // bombs.
        gameField.incDestroyKoef();
    }
}

void LogicOperationDestroy::changeToBombs(Combination& combination)
{
    LogicOperationChangeToBombs change(gameField, combination);
    change.run();
    destroyed.insert(destroyed.end(), change.getDestroyed().begin(), change.getDestroyed().end());
    // Listed as added, the new bombs are passed over by activateNear() in this wave.
    added.addListAdded(change.getAddedObjects());
}

// Deals one hit to a member. Kinds that answer in their own way come first, then the cover, and
// only then is the piece itself removed. The first rule that fits ends the hit, so the order of
// the checks decides the outcome.
void LogicOperationDestroy::destroyMember(const Ref<GameObject>& member, Combination& combination)
{
    const int type = combination.getType();
    const bool isSwaped = Utils::contains(swaped, member);
    // Noted before any return, so a piece that is held or already gone still gives its colour to
    // the neighbours. The first colour noted is also the one that a full food colouring repaints.
    if (auto* colored = dynamic_cast<GameColorObject*>(member.get()))
        if (CombinationType::isMatchCombination(type) || isSwaped)
            Utils::addIfNotExists(colors, colored->getColor());

    GameCell& cell = cellOf(*member);
    // throwPiece() has put a new piece there in this wave, and an older combination that still
    // reaches the cell must not hit it.
    if (Utils::contains(excludeCell, &cell))
        return;
    // These go straight to their own rule, without the checks of cell and cover below and without
    // being emptied out by destroyPiece().
    if (isAny<GameObjectSunMoon, GameObjectPlateWithChoco, GameObjectPlateWithChocoRect,
              GameObjectStoneGenerator, GameObjectGenerator>(*member))
        return onDestroyObject(*member, &combination);
    if (isAny<GameObjectBucket>(*member)) {
        // The range rests on the order of the numbers in CombinationType: a type placed between
        // the two ends leaves buckets alone as well. BOOST_REMOVE_ONE is excepted and still fills
        // them.
        const bool isBoost = type >= CombinationType::BOOST_REMOVE_BY_COLOR &&
                             type <= CombinationType::BOOST_DESTROY_ALL_BOMBS &&
                             type != CombinationType::BOOST_REMOVE_ONE;
        return isBoost ? void() : onDestroyObject(*member, &combination);
    }
    // Such a boost takes one colour off. Other combinations go on below and remove the piece
    // whole.
    if (isSingleBoost(type) && isAny<GameObjectColorPie, GameObjectColorPie3, GameDualColorObject>(*member))
        return hitByBoost(*member, combination);

    // An earlier combination has taken it, and maybe something else stands there.
    if (cell.getObject() != member.get())
        return;
    GameTopObject* cover = cell.getTopObject();
    // An uncovered lock above state 1 loses one step and stays. From 3, two hits bring it to 1,
    // and the third removes it like a plain piece.
    if (isAny<GameObjectLock>(*member) && member->getState() > 1 && !cover)
        return onDestroyObject(*member, &combination);
    if (!isHeld(cell))
        return destroyPiece(cell, combination);

    // The cover takes the hit, and the piece stays.
    record(*cover, combination);
    // The surviving piece no longer counts as a member. If all members were held, the list ends up
    // empty and createSpecials() makes nothing of the combination.
    Utils::removeFromArray(combination.getObjects(), member);
    // Holds the cover past the next line, where the cell lets go of it, for the calls that follow.
    const Ref<GameTopObject> removed(cover);
    cell.setTopObject(nullptr);
    if (isAny<GameTopObjectCage>(*removed))
        gameField.onCageDestroy();
    else
        gameField.onRemoveChain(*removed);
}

void LogicOperationDestroy::destroyPiece(GameCell& cell, Combination& combination)
{
    // Holds the piece after the cell has dropped it, since the calls below still use it.
    const Ref<GameObject> piece(cell.getObject());
    // Emptied before the rules run: onDestroyObject() may put a replacement into this cell, and
    // clearing it afterwards would wipe that out.
    cell.setObject(nullptr);
    record(*piece, combination);
    destroyedDropDown |= isAny<GameObjectDropDown>(*piece);
    onDestroyObjectOnCell(cell, *piece, combination);
    onDestroyObject(*piece, &combination);
}

// A single colour goes.
void LogicOperationDestroy::hitByBoost(GameObject& piece, Combination& combination)
{
    // A cage or chain uses up the hit, and no colour is lost.
    if (removeTopObject(cellOf(piece)))
        return;
    auto hit = [&](auto& colored, int color) {
        // Nothing is recorded when the piece does not give up the colour.
        if (!colored.onColorActivate(color))
            return;
        // A pie that is now finished adds its combination at the end of the list, where the
        // running walk in destroyCombinations() still gets to it. Dual pieces add none.
        if (!isAny<GameDualColorObject>(piece))
            if (Ref<Combination> finished =
                    CombinationBuilder::getFinishedCombination(*gameField.getMatrix(), &piece))
                combinations.push_back(finished);
        onDestroyObject(piece, &combination);
    };
    // A dual piece is asked for a random colour, a pie for the first it has left. A pie with no
    // colours left is not hit.
    if (auto* dual = dynamic_cast<GameDualColorObject*>(&piece))
        hit(*dual, dual->getRandomColor());
    else if (auto* pie = dynamic_cast<GameObjectColorPie*>(&piece); pie && !pie->getColors().empty())
        hit(*pie, pie->getColors().front());
    else if (auto* pie3 = dynamic_cast<GameObjectColorPie3*>(&piece); pie3 && !pie3->getColors().empty())
        hit(*pie3, pie3->getColors().front());
}

void LogicOperationDestroy::checkBoxes()
{
    GameFieldMatrix& matrix = *gameField.getMatrix();
    // A list of its own, because opened boxes are replaced on the board during the walk.
    const GameObjects boxes = matrix.getAllBoxes();
    for (const Ref<GameObject>& box : boxes) {
        const int color = static_cast<GameObjectBox&>(*box).getColor();
        Ref<GameObject> chip = chipAbove(matrix, *box, color);
        // A chip that already has a destroy record is not spent a second time.
        if (!chip || isDestroyed(*chip))
            continue;
        // Like a potion's drink it stays out of the list of combinations; the bomb is made right
        // here, not in createSpecials().
        Ref<Combination> opened =
            make<Combination>(GameObjects{chip, box}, box, CombinationType::BOX_CREATE_LINE_BOMB);
        cellOf(*chip).setObject(nullptr);
        record(*chip, *opened);
        record(*box, *opened);

        Ref<GameObject> bomb;
        if (Random::current().next() > 0.5)
            bomb = make<GameObjectColorBombCol>(color);
        else
            bomb = make<GameObjectColorBombRow>(color);
        bomb->redraw();
        bomb->setPosition(box->getPosition());
        // The bomb overwrites the box, so the box's cell needs no clearing, unlike the chip's.
        cellOf(*box).setObject(bomb);
        added.addAdded(*bomb, nullptr, nullptr);
    }
}

void LogicOperationDestroy::checkFindObjects()
{
    const GameFieldMatrix& matrix = *gameField.getMatrix();
    const GameObjects hidden = gameField.getMatrix()->getAllFindObjects();
    for (const Ref<GameObject>& piece : hidden) {
        const auto& object = static_cast<GameFindObject&>(*piece);
        const Position& corner = *object.getPosition();
        // One cell object anywhere over its area keeps it hidden. A piece two wide and three high
        // is checked in six cells, counted from its corner.
        bool isCovered = false;
        for (int x = 0; x < object.getCellWidth(); ++x)
            for (int y = 0; y < object.getCellHeight(); ++y)
                isCovered |= matrix.getCellObject(corner.getGameX() + x, corner.getGameY() + y) != nullptr;
        if (isCovered)
            continue;
        // Only the cell at the corner is cleared, the one that the object's position names.
        cellOf(*piece).setFindObject(nullptr);
        Ref<Combination> found = make<Combination>(GameObjects{piece}, piece, CombinationType::FIND_OBJECT);
        record(*piece, *found);
    }
}

void LogicOperationDestroy::activateNear()
{
    // By now the list also holds what potions, pies and generators added during the earlier steps.
    LogicNearActivate near(gameField, combinations, swaped);
    near.run();
    for (const Ref<GameObject>& piece : near.getNearActivate())
        // What the wave itself put there waits for the next one.
        if (!added.exists(*piece))
            activate(*piece);
}

// Deals a hit that comes from next door. The rules get no combination then, except where the piece
// leaves its cell and is recorded alone.
void LogicOperationDestroy::activate(GameObject& piece)
{
    if (isAny<GameObjectSunMoon>(piece))
        return onDestroyObject(piece, nullptr);
    if (isAny<GameObjectSugarCookie>(piece)) {
        // A cookie reacts only when a match reaches it, for otherwise the colour is 0. It is
        // recorded before onDestroyObject() puts the coloured chip into its cell.
        if (!piece.isDestroyed() && getColorForCookie(piece) != 0) {
            recordAlone(piece);
            onDestroyObject(piece, nullptr);
        }
        return;
    }

    // Jelly answers only to its own colour. The check stands before the cover's, so a wave of
    // other colours leaves a cage over jelly closed too.
    auto* jelly = dynamic_cast<GameObjectJelly*>(&piece);
    if (jelly && !Utils::contains(colors, jelly->getColor()))
        return;
    // One hit opens the cover and does no more; the piece needs another.
    if (removeTopObject(cellOf(piece)))
        return;
    if (isAny<GameObjectColorPie, GameObjectColorPie3, GameDualColorObject>(piece))
        return activateColors(piece);

    auto* letter = dynamic_cast<GameObjectColoredLetter*>(&piece);
    auto* coloring = dynamic_cast<GameObjectFoodColoring*>(&piece);
    // These leave the board with this hit. A letter without colour, a full food colouring and a
    // lock at state 1 have used up their steps, while the other kinds named here have none to wait
    // for.
    const bool isOver = jelly || (letter && letter->getColor() == 0) ||
                        (coloring && coloring->isMaxState()) ||
                        (isAny<GameObjectLock>(piece) && piece.getState() == 1) ||
                        isAny<GameObjectPuzzle, GameObjectCaramelMarshmellow, GameObjectStone, GameObjectFog,
                              GameObjectBreaker>(piece);
    if (!isOver)
        return onDestroyObject(piece, nullptr);
    // An earlier step may have emptied the cell or put something else there.
    if (cellOf(piece).getObject() != &piece)
        return;
    // Emptied before the rule runs, so that a stone above state 1 or a marshmellow can leave its
    // replacement in the cell.
    cellOf(piece).setObject(nullptr);
    // The argument is evaluated first, so the removal is recorded ahead of whatever the rule adds.
    onDestroyObject(piece, &recordAlone(piece));
}

void LogicOperationDestroy::activateColors(GameObject& piece)
{
    // A failed cast gives null and counts as not taken, so only the piece's real kind is asked for
    // the colour.
    auto take = [&piece](auto* colored, int color) { return colored && colored->onColorActivate(color); };
    // It stays true for the later colours. For a pie that lacks those, the state comes out the
    // same, and changeState() drops the repeat.
    bool hasLost = false;
    for (int color : colors) {
        hasLost |= take(dynamic_cast<GameObjectColorPie*>(&piece), color) ||
                   take(dynamic_cast<GameObjectColorPie3*>(&piece), color) ||
                   take(dynamic_cast<GameDualColorObject*>(&piece), color);
        if (hasLost)
            onDestroyObject(piece, nullptr);
    }
}

void LogicOperationDestroy::createSpecials()
{
    for (const Ref<Combination>& combination : combinations) {
        GameObject* main = combination->getMainObject();
        // A special needs an empty cell. A main piece that was held, or whose cell already has a
        // replacement, gives none.
        if (combination->getObjects().empty() || cellOf(*main).getObject())
            continue;
        Ref<GameObject> special = newSpecial(combination->getType(), *main);
        if (!special)
            continue;
        special->redraw();
        main->setVisible(false);
        special->setPosition(main->getPosition());
        // Filled at once, so another combination with its main piece on this cell finds it taken.
        cellOf(*main).setObject(special);
        added.addAdded(*special, &cellOf(*main), nullptr);
    }
}

Ref<GameObject> LogicOperationDestroy::newSpecial(int combinationType, const GameObject& main) const
{
    auto* colored = dynamic_cast<const GameColorObject*>(&main);
    // 0 stands for a main piece without a colour.
    const int color = colored ? colored->getColor() : 0;
    switch (combinationType) {
    case CombinationType::MATCH5:
        return make<GameObjectRainbowBomb>();
    case CombinationType::LTYPE:
        return make<GameObjectColorBomb9>(color);
    case CombinationType::CROSS:
    case CombinationType::TTYPE:
        return make<GameObjectColorBombX>(color);
    // The line bomb lies across the match: MATCH4_COL gives a row bomb and MATCH4_ROW a column
    // bomb.
    case CombinationType::MATCH4_COL:
        return make<GameObjectColorBombRow>(color);
    case CombinationType::MATCH4_ROW:
        return make<GameObjectColorBombCol>(color);
    // Other types leave the cell empty.
    default:
        return nullptr;
    }
}

void LogicOperationDestroy::record(GameObject& piece, Combination& combination)
{
    destroyed.push_back(gameField.getObjectDestroyInfo(piece, combination, swaped));
}

Combination& LogicOperationDestroy::recordAlone(GameObject& piece)
{
    Ref<Combination> alone =
        make<Combination>(GameObjects{Ref(&piece)}, Ref(&piece), CombinationType::NEAR_ACTIVATED);
    record(piece, *alone);
    // Taken from the record just stored, so it does not hang on the local reference that ends
    // here.
    return *destroyed.back().getCombination();
}

void LogicOperationDestroy::changeState(GameObject& piece, int state, Combination* combination)
{
    // An emptied pie that goes off has nothing more to lose.
    if (piece.getState() == state)
        return;
    // The state is written into the record too, since a later hit in the same wave may move the
    // piece on: two hits on a lock at 3 leave records of 2 and 1. The combination is null after a
    // neighbour's hit.
    changed.push_back({Ref(&piece), state, Ref(combination)});
    piece.setState(state);
}

bool LogicOperationDestroy::isDestroyed(const GameObject& piece) const
{
    // Compared by address: this very piece, not one of the same kind.
    return std::ranges::any_of(destroyed,
                               [&](const ObjectDestroyInfo& info) { return info.getGameObject() == &piece; });
}

// The piece needs a position on the board, as the lookup is used without a check. It goes by
// position alone, so it also works for a piece that has already left its cell.
GameCell& LogicOperationDestroy::cellOf(const GameObject& piece) const
{
    return *gameField.getMatrix()->getCellOnPosition(piece.getPosition());
}

}
