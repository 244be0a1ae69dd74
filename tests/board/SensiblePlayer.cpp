/*
 * Picks a move by trying each swap of neighbors on the real board and adding up points for what it
 * would bring. choose goes through the pairs, and worthOf makes the swap, rates the combinations
 * it finds and swaps back. The rating counts shapes, the pieces that go, the obstacles beside
 * them, and through worthOfFalls what drops into the gaps. move then hands the best pair to the
 * level as a user's move. The board must be the same after a rating as before it, as the next pair
 * is tried on it.
 */
#include "tests/board/SensiblePlayer.h"

#include "game/FieldChange.h"
#include "game/GameStats.h"
#include "game/cells/GameFieldMatrix.h"
#include "game/combinations/CombinationType.h"
#include "game/combinations/SpecialPairs.h"
#include "game/gameObjects/GameObjectBox.h"
#include "game/logic/LogicNearActivate.h"
#include "staticData/levels/LevelCellWalls.h"

#include <set>

namespace quenbrook {

namespace {

// Points for a move
constexpr double TARGET = 10;
// For an obstacle beside the combination, for a piece that goes from a cell with something under
// or over it, and for a box that gets its chip.
constexpr double OBSTACLE = 5;
constexpr double PIECE = 1;
constexpr double SPECIAL = 6;
constexpr double BEST_SPECIAL = 15;
// Multiplied by a fresh random number for each playable move, so moves of nearly equal worth don't
// come out in the same order each time.
constexpr double TASTE = 6;
// For each place that a piece comes nearer to its collector.
constexpr double NEARER = 5;

// Whether a piece can move depends on its cell too, so each is asked about the one it stands in. A
// wall between the cells also forbids the swap.
bool canSwap(GameCell& first, GameCell& second)
{
    const GameObject* one = first.getObject();
    const GameObject* other = second.getObject();
    return one && other && one->isMovable(&first) && other->isMovable(&second) &&
           !LevelCellWalls::CheckJointWalls(&first, &second);
}

// Both cells must hold a piece. Calling it a second time with the same cells undoes the first,
// which worthOf relies on.
void swap(GameCell& first, GameCell& second)
{
    // Both pieces are held here because the first moveObject takes one of them out of its cell
    // before the other cell has it.
    Ref<GameObject> one(first.getObject());
    Ref<GameObject> other(second.getObject());
    first.moveObject(other);
    second.moveObject(one);
    // The positions are set here as well, because the rating looks up cells by the position of a
    // piece.
    one->setPosition(second.getPosition());
    other->setPosition(first.getPosition());
}

// A piece stops being wanted once its target is complete, and then counts like any other.
bool isWanted(const GameFieldController& level, const GameObject& piece)
{
    return level.getLevel()->getTargets().isObjectNeeded(piece.getType()) &&
           !level.getStats()->isTargetComplete(piece.getType(), {});
}

bool hasCollectorBelow(const GameFieldMatrix& matrix, const Position& place)
{
    // The column may have gaps, so a missing cell is passed over and the search goes on below it.
    for (int y = place.getGameY() + 1; y < matrix.getHeight(); ++y)
        if (const GameCell* cell = matrix.getCell(place.getGameX(), y); cell && cell->isDropDownCollector())
            return true;
    return false;
}

// What the run leaves behind.
double worthOfShape(int type)
{
    switch (type) {
    case CombinationType::MATCH4_ROW:
    case CombinationType::MATCH4_COL:
        return SPECIAL;
    case CombinationType::MATCH5:
        return BEST_SPECIAL;
    case CombinationType::CROSS:
    case CombinationType::LTYPE:
    case CombinationType::TTYPE:
        // 9 points, between a line bomb with 6 and the run of five with 15.
        return SPECIAL * 1.5;
    default:
        return 0;
    }
}

}

void SensiblePlayer::move(GameFieldController& level)
{
    std::optional<Swap> chosen = choose(level);
    // Without a playable swap the level isn't touched, and the turn stays with the player.
    if (!chosen)
        return;
    FieldChange change;
    change.addSwaped(*chosen->first, *chosen->second);
    level.onUserMove(change);
}

std::optional<SensiblePlayer::Swap> SensiblePlayer::choose(GameFieldController& level)
{
    GameFieldMatrix& matrix = *level.getCanvas()->getMatrix();
    double best = -1;
    std::optional<Swap> chosen;
    for (int x = 0; x < matrix.getWidth(); ++x)
        for (int y = 0; y < matrix.getHeight(); ++y)
            for (GameCell* neighbour : {matrix.getCell(x + 1, y), matrix.getCell(x, y + 1)}) {
                GameCell* cell = matrix.getCell(x, y);
                if (!cell || !neighbour || !canSwap(*cell, *neighbour))
                    continue;
                const Swap pieces(cell->getObject(), neighbour->getObject());
                // A refused move is worth -1 and so never beats the start value. Between equal
                // moves the first one found stays.
                if (double worth = worthOf(level, *cell, *neighbour); worth > best) {
                    best = worth;
                    chosen = pieces;
                }
            }
    return chosen;
}

// Below 0 for a move that the board refuses.
double SensiblePlayer::worthOf(GameFieldController& level, GameCell& first, GameCell& second)
{
    Random::Use use(taste);
    const GameFieldMatrix& matrix = *level.getCanvas()->getMatrix();
    GameObjects swapped = {Ref(first.getObject()), Ref(second.getObject())};
    swap(first, second);
    double worth = -1;
    // A special pair works without any match, so it is asked for first. Taste is added only to
    // playable moves, which keeps refused ones at exactly -1.
    if (SpecialPairs::typeOf(*swapped[0], *swapped[1]) || !matrix.findCombinations(nullptr, true).empty())
        worth = worthOf(level, matrix.findCombinations(&swapped), swapped) + taste.next() * TASTE;
    // Has to run on every way out, or the board would keep a move that nobody made.
    swap(first, second);
    return worth;
}

// Must be called while the pieces are swapped. Three plain chips that no target needs give 3
// points, four in a row give 6 + 4 = 10, and a plain stone beside either adds 5.
double SensiblePlayer::worthOf(GameFieldController& level, const Combinations& combinations,
                               const GameObjects& swapped) const
{
    auto worthOfHit = [&](const GameObject& piece, double otherwise) {
        return isWanted(level, piece) ? TARGET : otherwise;
    };
    double worth = 0;
    std::set<const GameObject*> hit;
    const GameFieldMatrix& matrix = *level.getCanvas()->getMatrix();
    for (const Ref<Combination>& combination : combinations) {
        worth += worthOfShape(combination->getType());
        for (const Ref<GameObject>& piece : combination->getObjects()) {
            // A piece in two combinations goes only once, so it gives its points only once.
            if (!hit.insert(piece.get()).second)
                continue;
            worth += worthOfHit(*piece, PIECE);
            const GameCell* cell = matrix.getCellOnPosition(piece->getPosition());
            if (cell && (cell->getCellObject() || cell->getTopObject()))
                worth += OBSTACLE;
        }
    }
    auto beside = make<LogicNearActivate>(*level.getCanvas(), combinations, swapped);
    beside->run();
    for (const Ref<GameObject>& obstacle : beside->getNearActivate())
        worth += worthOfHit(*obstacle, OBSTACLE);
    return worth + worthOfFalls(level, hit);
}

// gone holds the pieces that the combinations take away. A wanted piece above a collector gets 5
// for each of them below it in its column; with two gone below it, that makes 10.
double SensiblePlayer::worthOfFalls(const GameFieldController& level, const std::set<const GameObject*>& gone)
{
    const GameFieldMatrix& matrix = *level.getCanvas()->getMatrix();
    double worth = 0;
    for (const Ref<GameObject>& falling : matrix.getAllDropDownObjects()) {
        const Position& place = *falling->getPosition();
        if (!isWanted(level, *falling) || !hasCollectorBelow(matrix, place))
            continue;
        for (int y = place.getGameY() + 1; y < matrix.getHeight(); ++y)
            if (gone.contains(matrix.getObject(place.getGameX(), y)))
                worth += NEARER;
    }
    for (const Ref<GameObject>& box : matrix.getAllBoxes()) {
        const Position& place = *box->getPosition();
        int y = place.getGameY() - 1;
        // Goes up past the pieces that will be gone to the one that will land on the box. With the
        // box at y 4 and the pieces at 3 and 2 gone, that is the one at y 1. An empty cell isn't
        // in gone, so it ends the search.
        while (y >= 0 && gone.contains(matrix.getObject(place.getGameX(), y)))
            --y;
        const GameObject* next = matrix.getObject(place.getGameX(), y);
        if (next && next->getType() == static_cast<const GameObjectBox&>(*box).getColor())
            worth += isWanted(level, *box) ? TARGET : OBSTACLE;
    }
    return worth;
}

}
