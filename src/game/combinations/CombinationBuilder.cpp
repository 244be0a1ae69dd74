/*
 * Builds the combinations for boosts, potions and pieces that go off by themselves. Helpers first
 * gather the pieces that are hit, by line, by colour or by kind, and these become one combination
 * with a type and a main piece. For boosts and potions that combination then passes through
 * checkBombs, and what it sets off is appended behind it. Small bombs and finished pieces come
 * back alone, so their caller has to run checkBombs itself.
 */
#include "game/combinations/CombinationBuilder.h"

#include "game/cells/GameFieldMatrix.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameDualColorObject.h"
#include "game/gameObjects/GameObjectCaramelMarshmellow.h"
#include "game/gameObjects/GameObjectCheescake.h"
#include "game/gameObjects/GameObjectColorBomb9Mini.h"
#include "game/gameObjects/GameObjectColorBombColMini.h"
#include "game/gameObjects/GameObjectColorBombRowMini.h"
#include "game/gameObjects/GameObjectColorBombXMini.h"
#include "game/gameObjects/GameObjectColorPie.h"
#include "game/gameObjects/GameObjectColorPie3.h"
#include "game/gameObjects/GameObjectFog.h"
#include "game/gameObjects/GameObjectJelly.h"
#include "game/gameObjects/GameObjectLock.h"
#include "game/gameObjects/GameObjectPlateWithChoco.h"
#include "game/gameObjects/GameObjectPlateWithChocoRect.h"
#include "game/gameObjects/GameObjectPuzzle.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "game/gameObjects/GameObjectStone.h"
#include "game/gameObjects/GameObjectStoneGenerator.h"
#include "game/gameObjects/GameObjectSunMoon.h"
#include "game/gameObjects/GameObjectType.h"
#include "otherutils/Utils.h"

namespace quenbrook {

namespace {

// Takes null, so callers can pass whatever a cell holds. Buckets stay out even where the type
// could destroy them.
void addHit(GameObjects& pieces, GameObject* piece, int combinationType)
{
    if (piece && piece->isCanBeDestroyedByBomb(combinationType) &&
        piece->getType() != GameObjectType::BUCKET_MASTER && piece->getType() != GameObjectType::BUCKET_SLAVE)
        pieces.push_back(Ref(piece));
}

// Visits in the order of the matrix's cells, so lists built with it run column by column from the
// left, each from the top.
template <typename Visit>
void forEachPiece(const GameFieldMatrix& matrix, Visit visit)
{
    for (const Ref<GameCell>& cell : matrix.getCells())
        if (GameObject* piece = cell->getObject())
            visit(*piece);
}

// An emptied pie hits what is there, plates as often as they have pieces.
GameObjects hitsOfPie(const GameFieldMatrix& matrix, GameObject& pie)
{
    // The pie goes in first and without any test, so that it is removed together with what it
    // hits.
    GameObjects pieces = {Ref(&pie)};
    forEachPiece(matrix, [&](GameObject& piece) {
        int times = 0;
        // The state is the number of entries: a plate in state 3 stands in the list three times
        // and takes three hits, one in state 0 is not listed. It must not be negative, because it
        // is cast to size_t below.
        if (isAny<GameObjectPlateWithChoco, GameObjectPlateWithChocoRect>(piece))
            times = piece.getState();
        else if (isAny<GameColorObject, GameObjectPuzzle, GameObjectCaramelMarshmellow, GameObjectStone,
                       GameObjectLock, GameObjectJelly, GameObjectFog, GameObjectRainbowBomb,
                       GameObjectStoneGenerator, GameObjectSunMoon>(piece))
            times = 1;
        pieces.insert(pieces.end(), static_cast<size_t>(times), Ref(&piece));
    });
    return pieces;
}

// The base combination stays first in the result and the chained ones follow. checkBombs returns
// only the new ones, so both parts have to be joined here.
Combinations withBombs(const GameFieldMatrix& matrix, GameObjects pieces, Ref<GameObject> main, int type)
{
    Combinations result = {make<Combination>(std::move(pieces), std::move(main), type)};
    const Combinations chained = CombinationBuilder::checkBombs(matrix, result);
    result.insert(result.end(), chained.begin(), chained.end());
    return result;
}

// The first piece becomes the main one, which is why an empty list has to leave before front() is
// called.
Combinations boostOf(const GameFieldMatrix& matrix, const GameObjects& pieces, int type)
{
    return pieces.empty() ? Combinations() : withBombs(matrix, pieces, pieces.front(), type);
}

}

// Only the row of the position matters. The walk covers the whole width, the cell at the position
// included, and goes on past pieces that are not hit.
GameObjects CombinationBuilder::getRowBombObjects(const GameFieldMatrix& matrix, const Position& position,
                                                  int combinationType)
{
    GameObjects pieces;
    for (int x = 0; x < matrix.getWidth(); ++x)
        addHit(pieces, matrix.getObject(x, position.getGameY()), combinationType);
    return pieces;
}

// The same as for a row, but from top to bottom in the column of the position.
GameObjects CombinationBuilder::getColBombObjects(const GameFieldMatrix& matrix, const Position& position,
                                                  int combinationType)
{
    GameObjects pieces;
    for (int y = 0; y < matrix.getHeight(); ++y)
        addHit(pieces, matrix.getObject(position.getGameX(), y), combinationType);
    return pieces;
}

// Unlike the line blasts this does not ask whether a piece can be destroyed by a bomb; colour
// alone decides. Cheesecakes are left out even when their colour fits.
GameObjects CombinationBuilder::getAllObjectsByColor(const GameFieldMatrix& matrix, int color)
{
    GameObjects pieces;
    forEachPiece(matrix, [&](GameObject& piece) {
        auto* colored = dynamic_cast<GameColorObject*>(&piece);
        if (colored && colored->getColor() == color && !dynamic_cast<GameObjectCheescake*>(&piece))
            pieces.push_back(Ref(&piece));
    });
    return pieces;
}

bool CombinationBuilder::isSmallBomb(const GameObject* piece)
{
    return isAny<GameObjectColorBomb9Mini, GameObjectColorBombXMini, GameObjectColorBombColMini,
                 GameObjectColorBombRowMini>(piece);
}

// The bomb must stand on the board, as its position is read unchecked. It is added to its own list
// if its blast does not already hold it, so that it goes away with the rest and is listed only
// once.
Ref<Combination> CombinationBuilder::getSmallBombCombination(const GameFieldMatrix& matrix,
                                                             GameObjectColorLineBomb& bomb)
{
    GameObjects pieces = bomb.getDestroyObjects(matrix, *bomb.getPosition());
    Utils::addIfNotExists(pieces, Ref<GameObject>(&bomb));
    return make<Combination>(std::move(pieces), Ref<GameObject>(&bomb), bomb.getCombinationType());
}

// Null is allowed: each cast then fails and the result is null. A pie counts as finished once its
// list of colours is empty, a dual coloured piece once it says it is complete.
Ref<Combination> CombinationBuilder::getFinishedCombination(const GameFieldMatrix& matrix, GameObject* piece)
{
    if (auto* pie = dynamic_cast<GameObjectColorPie*>(piece); pie && pie->getColors().empty())
        return make<Combination>(hitsOfPie(matrix, *pie), Ref(piece), CombinationType::BOMB_DOUBLE_RAINBOW);
    if (auto* pie = dynamic_cast<GameObjectColorPie3*>(piece); pie && pie->getColors().empty()) {
        // The pie adds itself here, as it is to be removed along with the pieces it hits.
        GameObjects pieces = pie->getDestroyObjects(matrix, *pie->getPosition());
        pieces.push_back(Ref(piece));
        return make<Combination>(std::move(pieces), Ref(piece), CombinationType::COLOR_PIE_3);
    }
    // This piece hits nothing else; it is both the main piece and the whole list.
    if (auto* dual = dynamic_cast<GameDualColorObject*>(piece); dual && dual->isComplete())
        return make<Combination>(GameObjects{Ref(piece)}, Ref(piece), CombinationType::DUAL_COLOR_OBJECT);
    return nullptr;
}

// The potion is added whatever its colour, so the combination has at least one piece even when
// none of the wanted colour is left.
Combinations CombinationBuilder::getPotionCombination(const GameFieldMatrix& matrix, GameObject& potion,
                                                      int color)
{
    GameObjects pieces = getAllObjectsByColor(matrix, color);
    pieces.push_back(Ref(&potion));
    return withBombs(matrix, std::move(pieces), Ref(&potion), CombinationType::POTION_BOOM);
}

Combinations CombinationBuilder::getBoostRemoveByColor(const GameFieldMatrix& matrix, int color)
{
    return boostOf(matrix, getAllObjectsByColor(matrix, color), CombinationType::BOOST_REMOVE_BY_COLOR);
}

// An empty cell and a piece that this boost cannot destroy both give an empty result.
Combinations CombinationBuilder::getBoostOneObjectRemove(const GameFieldMatrix& matrix,
                                                         const Position& position)
{
    GameObject* piece = matrix.getObjectOnPosition(position);
    if (!piece || !piece->isCanBeDestroyedByBomb(CombinationType::BOOST_REMOVE_ONE))
        return {};
    return boostOf(matrix, {Ref(piece)}, CombinationType::BOOST_REMOVE_ONE);
}

// The same type serves twice, to filter the pieces and to mark the combination, so the two cannot
// drift apart.
Combinations CombinationBuilder::getBoostRow(const GameFieldMatrix& matrix, const Position& position)
{
    constexpr int TYPE = CombinationType::BOOST_REMOVE_ROW;
    return boostOf(matrix, getRowBombObjects(matrix, position, TYPE), TYPE);
}

Combinations CombinationBuilder::getBoostColumn(const GameFieldMatrix& matrix, const Position& position)
{
    constexpr int TYPE = CombinationType::BOOST_REMOVE_COL;
    return boostOf(matrix, getColBombObjects(matrix, position, TYPE), TYPE);
}

// Drops the given pieces that this type cannot destroy. The first given piece stays the main one
// even if it is dropped, so front() is taken from objects and not from the filtered list.
Combinations CombinationBuilder::getBoostFiveObjectsRemove(const GameFieldMatrix& matrix,
                                                           const GameObjects& objects)
{
    if (objects.empty())
        return {};
    GameObjects pieces;
    for (const Ref<GameObject>& piece : objects)
        if (piece->isCanBeDestroyedByBomb(CombinationType::BOOST_FIVE_OBJECTS_REMOVE))
            pieces.push_back(piece);
    return withBombs(matrix, std::move(pieces), objects.front(), CombinationType::BOOST_FIVE_OBJECTS_REMOVE);
}

}
