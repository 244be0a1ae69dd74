/*
 * Turns level objects into pieces for the board. The method of() picks an object from its
 * argument, the cell or the spawn queue, resolves it with the current colours, settles open
 * colours if there is a cell, and has getGameObjectByLevelObject make the piece, which it then
 * places and draws. The making tries familyMember first and then a switch over single ids. The
 * spawn queue is the state that changes between calls, so the order of calls decides which queued
 * piece goes where.
 */
#include "game/gameObjects/GameObjectFactory.h"

#include "core/Game.h"
#include "game/GameFieldController.h"
#include "game/cells/GameFieldMatrix.h"
#include "game/gameObjects/GameCellObjectBreaker.h"
#include "game/gameObjects/GameCellObjectChainGenerator.h"
#include "game/gameObjects/GameCellObjectColorChanger.h"
#include "game/gameObjects/GameCellObjectPieceSwapper.h"
#include "game/gameObjects/GameCellObjectSpinner.h"
#include "game/gameObjects/GameCellStone.h"
#include "game/gameObjects/GameCellStoneCellGenerator.h"
#include "game/gameObjects/GameColorObject.h"
#include "game/gameObjects/GameDualColorObject.h"
#include "game/gameObjects/GameFindObject.h"
#include "game/gameObjects/GameObjectBox.h"
#include "game/gameObjects/GameObjectBreaker.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectCageGenerator.h"
#include "game/gameObjects/GameObjectCaramelMarshmellow.h"
#include "game/gameObjects/GameObjectChainGenerator.h"
#include "game/gameObjects/GameObjectChainLineGenerator.h"
#include "game/gameObjects/GameObjectCheescake.h"
#include "game/gameObjects/GameObjectColorBomb9.h"
#include "game/gameObjects/GameObjectColorBombCol.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectColorBombX.h"
#include "game/gameObjects/GameObjectColorHat.h"
#include "game/gameObjects/GameObjectColorMonster.h"
#include "game/gameObjects/GameObjectColorPie.h"
#include "game/gameObjects/GameObjectColorPie3.h"
#include "game/gameObjects/GameObjectColoredLetter.h"
#include "game/gameObjects/GameObjectDropDown.h"
#include "game/gameObjects/GameObjectFog.h"
#include "game/gameObjects/GameObjectFogGenerator.h"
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
#include "game/gameObjects/GameObjectTimerBomb.h"
#include "game/gameObjects/GameObjectType.h"
#include "game/gameObjects/GameObjectUnknown.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "game/gameObjects/GameTopObjectChain.h"
#include "game/gameObjects/GameTopObjectDisplayCase.h"
#include "staticData/StaticData.h"
#include "staticData/levels/LevelObjects.h"

namespace quenbrook {

using Type = GameObjectType;

namespace {

// Looks the id up in the static data. newGenerator takes a null result to mean a generator with
// nothing to show.
LevelObject* registered(int id)
{
    return Game::getStaticData()->getLevelObjects()->getById(id);
}

// As digits; they differ where the level has more than one.
int twoColors(const LevelColors& colors, int first = 0)
{
    // A first colour of 0 means that it is still to be drawn. With 3 as the first and 5 drawn
    // next, the result is 35.
    if (first == 0)
        first = colors.getRandom();
    return first * 10 + colors.getRandom({first});
}

// Fills the zero digits of the state and keeps the others. From 205 come 2, 0 and 5; if 4 is drawn
// for the gap, the result is 245. With a state of 0 all three are drawn.
int threeColors(const LevelColors& colors, int state)
{
    std::vector<int> chosen = GameObject::getColorsFromStr(state, 3);
    // Goes from left to right, so that each draw is given the digits already settled before it.
    for (size_t i = 0; i < chosen.size(); ++i)
        if (chosen[i] == 0)
            chosen[i] = colors.getRandom({chosen.begin(), chosen.begin() + static_cast<ptrdiff_t>(i)});
    return chosen[0] * 100 + chosen[1] * 10 + chosen[2];
}

// Kinds that have an id for each colour, or several. None for the others.
Ref<GameObject> familyMember(int id, int color, int state)
{
    // The tests run in order and the first that holds decides, so a new family must not overlap
    // one above it.
    if (Type::isCommon(id))
        return make<GameColorObject>(color);
    // No colour is passed on, as the look of this piece comes from the season.
    if (Type::isDropDown(id))
        return make<GameObjectDropDown>();
    if (Type::isBomb9(id))
        return make<GameObjectColorBomb9>(color);
    if (Type::isMonster(id))
        return make<GameObjectColorMonster>(color);
    if (Type::isTimerBomb(id))
        return make<GameObjectTimerBomb>(color, state);
    if (Type::isHat(id))
        return make<GameObjectColorHat>(color);
    if (Type::isBombRow(id))
        return make<GameObjectColorBombRow>(color);
    if (Type::isBombCol(id))
        return make<GameObjectColorBombCol>(color);
    if (Type::isBombX(id))
        return make<GameObjectColorBombX>(color);
    if (Type::isJelly(id))
        return make<GameObjectJelly>(color);
    if (Type::isBox(id))
        return make<GameObjectBox>(color);
    if (Type::isCheeseCake(id))
        return make<GameObjectCheescake>(color, state);
    if (Type::isPotion(id))
        return make<GameObjectPotion>(color);
    if (Type::isFoodColoring(id))
        return make<GameObjectFoodColoring>(color);
    if (Type::isLetter(id))
        return make<GameObjectColoredLetter>(color);
    return nullptr;
}

}

// The queue is the factory's own copy, so taking from it leaves the level as it was. The level
// itself is kept by reference and has to outlive the factory, as does the board.
GameObjectFactory::GameObjectFactory(const Level& level, const GameFieldMatrix* matrix)
    : level(level), matrix(matrix), spawnQueue(level.getSpawnQueue())
{
}

// The bonus blast after a win fills the board with all colours.
const LevelColors& GameObjectFactory::colors() const
{
    // The board is tested first because it may be null. The choice is made anew on each call, so
    // pieces made after the finish get the wider set without a new factory.
    return matrix && matrix->getController().isFinished() ? **Level::ALL_COLORS : level.getAvailableColors();
}

Ref<GameObject> GameObjectFactory::of(const LevelCell* levelCell, const std::optional<Position>& position,
                                      LevelObject* levelObject, bool redraw)
{
    // Comes before the queue is touched, so a hole in the board uses up no queued piece.
    if (levelCell && levelCell->isInvisible() && levelCell->isEmpty())
        return nullptr;
    // An object passed in outranks the one of the cell, and the queue is asked only when both are
    // missing.
    Ref<LevelObject> object(levelObject ? levelObject : levelCell ? levelCell->getLevelObject() : nullptr);
    if (!object) {
        if (spawnQueue.empty())
            return nullptr;
        object = spawnQueue.front();
        // The entry is gone from here on, even if resolving it below gives no piece.
        spawnQueue.erase(spawnQueue.begin());
    }
    // The rest works on what get returns for the current colours, not on the object picked above.
    // Null means that no piece is made.
    object = Ref(object->get(colors(), nullptr, matrix));
    if (!object)
        return nullptr;
    // Without a cell the state goes on as it is, open colours included.
    if (levelCell)
        object = withColors(*object);

    // Each id gives a piece, if only the placeholder, so the result is used without a check. The
    // position is set before the drawing.
    Ref<GameObject> piece = getGameObjectByLevelObject(*object);
    piece->setPosition(position);
    if (redraw)
        piece->redraw();
    return piece;
}

// Colours that the level record left open are drawn once.
Ref<LevelObject> GameObjectFactory::withColors(LevelObject& levelObject) const
{
    const int state = levelObject.getState();
    int settled = state;
    // The tens are the first colour and the units the second. A state of 0 has both drawn; 30
    // keeps 3 as the first and draws the second; 5 keeps 5 as the second, so that with 2 drawn for
    // the first it becomes 25.
    if (levelObject.getId() == Type::DUAL_COLOR_OBJECT && (state / 10 == 0 || state % 10 == 0)) {
        const int first = state / 10 != 0 ? state / 10 : colors().getRandom();
        settled = state % 10 != 0 ? first * 10 + state % 10 : twoColors(colors(), first);
    } else if (levelObject.getId() == Type::COLOR_PIE_3)
        settled = threeColors(colors(), state);
    // Nothing was open, so the same object goes back and no copy is needed.
    if (settled == state)
        return Ref(&levelObject);
    // The drawn colours go into a copy. Written to the object itself, they would fix the colours
    // for later pieces made from it too.
    Ref<LevelObject> copy = levelObject.copy();
    copy->setState(settled);
    return copy;
}

Ref<GameObject> GameObjectFactory::getGameObjectByLevelObject(const LevelObject& levelObject) const
{
    const int id = levelObject.getId();
    const int color = levelObject.getColor();
    const int state = levelObject.getState();
    // Families go first, since their ids vary with the colour and cannot be single cases of the
    // switch.
    if (Ref<GameObject> piece = familyMember(id, color, state))
        return piece;
    switch (id) {
    case Type::RAINBOW:
        return make<GameObjectRainbowBomb>();
    case Type::PUZZLE:
        return make<GameObjectPuzzle>();
    case Type::STONE_CELL:
        return make<GameCellStone>(state);
    case Type::STONE:
        return make<GameObjectStone>(state);
    case Type::LOCK:
        return make<GameObjectLock>(state);
    case Type::CAGE:
        return make<GameTopObjectCage>();
    case Type::COLOR_CHANGER:
        return make<GameCellObjectColorChanger>();
    case Type::BROWNIE_PLATE_MASTER:
        return make<GameObjectPlateWithChoco>();
    case Type::BROWNIE_PLATE_RECT_MASTER:
        return make<GameObjectPlateWithChocoRect>(state);
    case Type::COLOR_PIE_5:
    // Both pies share a class, which tells by the id whether it wants five colours or six.
    case Type::COLOR_PIE_6:
        return make<GameObjectColorPie>(id);
    case Type::SPINNER_CLOCKWISE:
    case Type::SPINNER_COUNTER_CLOCKWISE:
        return make<GameCellObjectSpinner>(id);
    case Type::FOG:
        return make<GameObjectFog>();
    case Type::MILK_GENERATOR:
        return make<GameObjectFogGenerator>();
    case Type::BUCKET_MASTER:
        return make<GameObjectBucket>(state);
    case Type::STONE_GENERATOR_MASTER:
        return make<GameObjectStoneGenerator>(state);
    case Type::SUN_MOON:
        return make<GameObjectSunMoon>();
    case Type::FIND_OBJECT:
        return make<GameFindObject>(state);
    case Type::MARSHMALLOW_CARAMEL:
        return make<GameObjectCaramelMarshmellow>();
    case Type::PIECE_SWAPPER:
        return make<GameCellObjectPieceSwapper>(color);
    case Type::OBJECT_CELL_BREAKER:
        return make<GameCellObjectBreaker>();
    case Type::SUGAR_COOKIE:
        return make<GameObjectSugarCookie>();
    case Type::DISPLAY_CASE:
        return make<GameTopObjectDisplayCase>();
    case Type::STONE_CELL_GENERATOR:
        return make<GameCellStoneCellGenerator>();
    case Type::DUAL_COLOR_OBJECT:
        // A state of 0 comes from callers that skip withColors, such as of() without a cell or
        // newGenerator. Both colours are then drawn here, from the level's own set.
        return make<GameDualColorObject>(state != 0 ? state : twoColors(level.getAvailableColors()));
    case Type::CAGE_GENERATOR:
        return make<GameObjectCageGenerator>();
    case Type::COLOR_PIE_3:
        return make<GameObjectColorPie3>(state);
    case Type::OBJECT_BREAKER:
        return make<GameObjectBreaker>();
    case Type::TOP_OBJECT_CHAIN:
        return make<GameTopObjectChain>();
    case Type::OBJECT_CHAIN_GENERATOR_LINE:
        return make<GameObjectChainLineGenerator>(state);
    case Type::CHAIN_GENERATOR_CELL:
        return make<GameCellObjectChainGenerator>();
    case Type::OBJECT_GENERATOR:
        // The state is not a level or a colour here but the id of the object to generate.
        return newGenerator(state);
    case Type::BAKED_ALASKA:
        // Here too the state is an id, and the piece gets the registered object itself, not one
        // resolved by colour.
        return make<GameObjectChainGenerator>(Ref(registered(state)));
    default:
        return make<GameObjectUnknown>();
    }
}

// The piece that it shows and all that it makes later are of one kind and colour.
Ref<GameObject> GameObjectFactory::newGenerator(int id) const
{
    // Resolves the kind once and uses that one result twice: to make the piece on show and as the
    // record for later ones. Resolving it separately for each could give two different colours.
    LevelObject* kind = registered(id);
    Ref<LevelObject> generated(kind ? kind->get(level.getAvailableColors(), nullptr, matrix) : nullptr);
    // The piece on show is not drawn here; the generator redraws it when it builds its own
    // content. An unknown id passes null for both.
    return make<GameObjectGenerator>(generated ? getGameObjectByLevelObject(*generated) : nullptr, generated);
}

}
