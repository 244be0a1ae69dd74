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

// Collects what a pair hits, each piece once.
class Hits {
public:
    explicit Hits(const GameFieldMatrix& matrix) : matrix(matrix) {}

    void add(GameObject* piece)
    {
        if (piece)
            Utils::addIfNotExists(pieces, Ref(piece));
    }
    void add(GameObject* piece, int type)
    {
        if (piece && piece->isCanBeDestroyedByBomb(type))
            add(piece);
    }
    void addRow(int y, int type)
    {
        for (int x = 0; x < matrix.getWidth(); ++x)
            add(matrix.getObject(x, y), type);
    }
    void addColumn(int x, int type)
    {
        for (int y = 0; y < matrix.getHeight(); ++y)
            add(matrix.getObject(x, y), type);
    }
    // The piece in the middle is hit whatever it is.
    void addRowAndColumn(const Position& middle)
    {
        addRow(middle.getGameY(), CombinationType::BOMB_COL_ROW);
        addColumn(middle.getGameX(), CombinationType::BOMB_COL_ROW);
        add(matrix.getObjectOnPosition(middle));
    }
    void add(const GameObjects& others)
    {
        for (const Ref<GameObject>& piece : others)
            add(piece.get());
    }

    GameObjects pieces;

private:
    const GameFieldMatrix& matrix;
};

// Two colour bombs take nearly everything.
void addWholeBoard(Hits& hits, const GameFieldMatrix& matrix)
{
    auto isTaken = [](const GameObject* piece) {
        return dynamic_cast<const GameColorObject*>(piece) || dynamic_cast<const GameObjectStone*>(piece) ||
               dynamic_cast<const GameObjectLock*>(piece) || dynamic_cast<const GameObjectFog*>(piece) ||
               dynamic_cast<const GameObjectPuzzle*>(piece) || dynamic_cast<const GameObjectJelly*>(piece) ||
               dynamic_cast<const GameObjectCaramelMarshmellow*>(piece) ||
               dynamic_cast<const GameObjectPlateWithChoco*>(piece) ||
               dynamic_cast<const GameObjectPlateWithChocoRect*>(piece) ||
               dynamic_cast<const GameObjectBucket*>(piece) ||
               dynamic_cast<const GameObjectStoneGenerator*>(piece) ||
               dynamic_cast<const GameObjectSunMoon*>(piece);
    };
    for (int x = 0; x < matrix.getWidth(); ++x)
        for (int y = 0; y < matrix.getHeight(); ++y)
            if (GameObject* piece = matrix.getObject(x, y); isTaken(piece))
                // A piece of several cells is hit in each.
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
    auto* bombX = dynamic_cast<GameObjectColorBombX*>(&first);
    if (!bombX)
        bombX = dynamic_cast<GameObjectColorBombX*>(&second);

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
        hits.add(bombX->getDestroyObjects(matrix, middle));
        break;
    case CombinationType::BOMB_COL_ROW_9:
        for (int offset = -1; offset <= 1; ++offset) {
            hits.addRow(middle.getGameY() + offset, type);
            hits.addColumn(middle.getGameX() + offset, type);
        }
        break;
    case CombinationType::BOMB_ROW_X:
    case CombinationType::BOMB_COL_X:
        hits.add(bombX->getDestroyObjects(matrix, middle));
        if (type == CombinationType::BOMB_ROW_X)
            hits.addRow(middle.getGameY(), type);
        else
            hits.addColumn(middle.getGameX(), type);
        hits.add(&first);
        hits.add(&second);
        break;
    case CombinationType::BOMB_DOUBLE_RAINBOW:
        addWholeBoard(hits, matrix);
        hits.add(&first);
        hits.add(&second);
        break;
    default: {
        // A colour bomb with a coloured piece
        const bool isFirst = dynamic_cast<GameObjectRainbowBomb*>(&first) != nullptr;
        GameObject& rainbow = isFirst ? first : second;
        const int color = static_cast<GameColorObject&>(isFirst ? second : first).getColor();
        hits.add(CombinationBuilder::getAllObjectsByColor(matrix, color));
        hits.add(&rainbow);
        return make<Combination>(hits.pieces, Ref(&rainbow), type);
    }
    }
    return make<Combination>(hits.pieces, Ref(&first), type);
}

}
