#include "game/combinations/SpecialPairs.h"

#include "game/cells/GameFieldMatrix.h"
#include "game/combinations/BlastSets.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectCaramelMarshmellow.h"
#include "game/gameObjects/GameObjectCheescake.h"
#include "game/gameObjects/GameObjectColorBomb9.h"
#include "game/gameObjects/GameObjectColorBombCol.h"
#include "game/gameObjects/GameObjectColorBombRow.h"
#include "game/gameObjects/GameObjectColorBombX.h"
#include "game/gameObjects/GameObjectColorMonster.h"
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
#include "game/gameObjects/GameObjectTimerBomb.h"
#include "game/gameObjects/GameObjectType.h"
#include "otherutils/Utils.h"

namespace quenbrook {

namespace {

enum class Kind { Other, Plain, Row, Column, Rainbow, Bomb9, BombX };

Kind kindOf(const GameObject& piece)
{
    // Nearly all of them
    if (GameObjectType::isCommon(piece.getType()))
        return Kind::Plain;
    if (dynamic_cast<const GameObjectColorBombCol*>(&piece))
        return Kind::Column;
    if (dynamic_cast<const GameObjectColorBombRow*>(&piece))
        return Kind::Row;
    if (dynamic_cast<const GameObjectRainbowBomb*>(&piece))
        return Kind::Rainbow;
    if (dynamic_cast<const GameObjectColorBomb9*>(&piece))
        return Kind::Bomb9;
    if (dynamic_cast<const GameObjectColorBombX*>(&piece))
        return Kind::BombX;
    const bool isPlain = dynamic_cast<const GameColorObject*>(&piece) &&
                         !dynamic_cast<const GameObjectColorMonster*>(&piece) &&
                         !dynamic_cast<const GameObjectTimerBomb*>(&piece) &&
                         !dynamic_cast<const GameObjectCheescake*>(&piece);
    return isPlain ? Kind::Plain : Kind::Other;
}

bool isLine(Kind kind)
{
    return kind == Kind::Row || kind == Kind::Column;
}

// Collects what a pair hits. A piece of several cells is hit in each of them, except by what adds only new
// pieces.
class Hits {
public:
    explicit Hits(const GameFieldMatrix& matrix) : matrix(matrix) {}

    void add(const GameObjects& others) { pieces.insert(pieces.end(), others.begin(), others.end()); }
    void addNew(GameObject* piece) { Utils::addIfNotExists(pieces, Ref(piece)); }
    void addNew(const GameObjects& others)
    {
        for (const Ref<GameObject>& piece : others)
            addNew(piece.get());
    }
    void addNewAt(int x, int y, int type)
    {
        if (GameObject* piece = pieceAt(x, y, type))
            addNew(piece);
    }

    // The piece in the middle comes last, whatever it is.
    void addRowAndColumn(const Position& middle)
    {
        for (int x = 0; x < matrix.getWidth(); ++x)
            if (x != middle.getGameX())
                addAt(x, middle.getGameY());
        for (int y = 0; y < matrix.getHeight(); ++y)
            if (y != middle.getGameY())
                addAt(middle.getGameX(), y);
        pieces.push_back(Ref(matrix.getObjectOnPosition(middle)));
    }
    void addThreeRowsAndColumns(const Position& middle, int type)
    {
        for (int y = 0; y < matrix.getHeight(); ++y)
            for (int side = -1; side <= 1; ++side)
                addNewAt(middle.getGameX() + side, y, type);
        for (int x = 0; x < matrix.getWidth(); ++x)
            for (int side = -1; side <= 1; ++side)
                addNewAt(x, middle.getGameY() + side, type);
    }

    GameObjects pieces;

private:
    GameObject* pieceAt(int x, int y, int type) const
    {
        GameObject* piece = matrix.getObject(x, y);
        return piece && piece->isCanBeDestroyedByBomb(type) ? piece : nullptr;
    }
    void addAt(int x, int y)
    {
        if (GameObject* piece = pieceAt(x, y, CombinationType::BOMB_COL_ROW))
            pieces.push_back(Ref(piece));
    }

    const GameFieldMatrix& matrix;
};

// Two colour bombs take nearly everything.
void addWholeBoard(Hits& hits, const GameFieldMatrix& matrix)
{
    auto isTaken = [](const GameObject* piece) {
        return isAny<GameColorObject, GameObjectStone, GameObjectLock, GameObjectFog, GameObjectPuzzle,
                     GameObjectJelly, GameObjectCaramelMarshmellow, GameObjectPlateWithChoco,
                     GameObjectPlateWithChocoRect, GameObjectBucket, GameObjectStoneGenerator,
                     GameObjectSunMoon>(piece);
    };
    for (const Ref<GameCell>& cell : matrix.getCells())
        if (GameObject* piece = cell->getObject(); isTaken(piece))
            hits.pieces.push_back(Ref(piece));
}

}

int SpecialPairs::typeOf(const GameObject& first, const GameObject& second)
{
    const Kind a = kindOf(first);
    const Kind b = kindOf(second);
    auto are = [a, b](Kind one, Kind other) { return (a == one && b == other) || (a == other && b == one); };
    auto isWithLine = [a, b](Kind kind) { return (a == kind && isLine(b)) || (b == kind && isLine(a)); };
    if (isLine(a) && isLine(b))
        return CombinationType::BOMB_COL_ROW;
    if (are(Kind::Bomb9, Kind::Bomb9))
        return CombinationType::BOMB_DOUBLE_BOMB_9;
    if (are(Kind::Bomb9, Kind::BombX))
        return CombinationType::BOMB_X_9;
    if (isWithLine(Kind::Bomb9))
        return CombinationType::BOMB_COL_ROW_9;
    if (are(Kind::BombX, Kind::Row))
        return CombinationType::BOMB_ROW_X;
    if (are(Kind::BombX, Kind::Column))
        return CombinationType::BOMB_COL_X;
    if (are(Kind::BombX, Kind::BombX))
        return CombinationType::BOMB_DOUBLE_BOMB_X;
    if (are(Kind::Rainbow, Kind::BombX))
        return CombinationType::BOMB_RAINBOW_X;
    if (are(Kind::Rainbow, Kind::Bomb9))
        return CombinationType::BOMB_RAINBOW_9;
    if (isWithLine(Kind::Rainbow))
        return CombinationType::BOMB_RAINBOW_LINE;
    if (are(Kind::Rainbow, Kind::Rainbow))
        return CombinationType::BOMB_DOUBLE_RAINBOW;
    return are(Kind::Rainbow, Kind::Plain) ? CombinationType::BOMB_COLOR : 0;
}

Ref<Combination> SpecialPairs::getCombination(const GameFieldMatrix& matrix, int type, GameObject& first,
                                              GameObject& second)
{
    Hits hits(matrix);
    const Position& middle = *first.getPosition();
    auto* firstX = dynamic_cast<GameObjectColorBombX*>(&first);
    auto* bombX = firstX ? firstX : dynamic_cast<GameObjectColorBombX*>(&second);

    switch (type) {
    case CombinationType::BOMB_COL_ROW:
        hits.addRowAndColumn(middle);
        break;
    case CombinationType::BOMB_DOUBLE_BOMB_9:
        hits.add(BlastSets::atOffsets(matrix, middle, BlastSets::DIAMOND_3, CombinationType::BOMB_COL_ROW));
        break;
    case CombinationType::BOMB_X_9:
    case CombinationType::BOMB_DOUBLE_BOMB_X:
        hits.addRowAndColumn(middle);
        hits.addNew(bombX->getDestroyObjects(matrix, middle));
        break;
    case CombinationType::BOMB_COL_ROW_9:
        hits.addThreeRowsAndColumns(middle, type);
        break;
    case CombinationType::BOMB_ROW_X:
    case CombinationType::BOMB_COL_X:
        hits.add(bombX->getDestroyObjects(matrix, middle));
        if (type == CombinationType::BOMB_ROW_X)
            for (int x = 0; x < matrix.getWidth(); ++x)
                hits.addNewAt(x, middle.getGameY(), type);
        else
            for (int y = 0; y < matrix.getHeight(); ++y)
                hits.addNewAt(middle.getGameX(), y, type);
        hits.addNew(bombX);
        hits.addNew(firstX ? &second : &first);
        break;
    case CombinationType::BOMB_DOUBLE_RAINBOW:
        addWholeBoard(hits, matrix);
        hits.addNew(&first);
        hits.addNew(&second);
        break;
    default: {
        // A colour bomb with a coloured piece
        const bool isFirst = dynamic_cast<GameObjectRainbowBomb*>(&first) != nullptr;
        GameObject& rainbow = isFirst ? first : second;
        const int color = static_cast<GameColorObject&>(isFirst ? second : first).getColor();
        hits.add(CombinationBuilder::getAllObjectsByColor(matrix, color));
        hits.addNew(&rainbow);
        return make<Combination>(hits.pieces, Ref(&rainbow), type);
    }
    }
    return make<Combination>(hits.pieces, Ref(&first), type);
}

}
