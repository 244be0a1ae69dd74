/*
 * Finds everything that goes off on the board and looks for a possible move. The search runs in
 * stages: pieces that go off by themselves, a swap of two specials, then runs and collected drop
 * downs. A small bomb or a special pair ends it early, and each way out adds what checkBombs sets
 * off. Runs are first gathered as plain lines and then shared out among shapes, larger ones first.
 * The search for a move really swaps pieces in their cells and swaps them back, so the board must
 * not be read by others meanwhile.
 */
#include "game/combinations/CombinationFinder.h"

#include "game/combinations/CombinationBuilder.h"
#include "game/combinations/CombinationType.h"
#include "game/combinations/SpecialPairs.h"
#include "game/gameObjects/GameObjectColorLineBomb.h"
#include "game/gameObjects/GameObjectDropDown.h"
#include "game/gameObjects/GameTopObjectChain.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr size_t RUN = 3;
constexpr size_t LONG_RUN = 5;

// Compares identity, not kind or colour. Taking the address of the dereferenced member lets it
// work on lists of Ref and of plain pointers alike.
template <typename List>
bool contains(const List& list, const GameObject* piece)
{
    return std::ranges::any_of(list, [piece](const auto& member) { return &*member == piece; });
}

// The piece that two runs share, or none.
GameObject* cornerOf(const std::vector<GameObject*>& first, const std::vector<GameObject*>& second)
{
    const auto found =
        std::ranges::find_if(first, [&](const GameObject* piece) { return contains(second, piece); });
    return found == first.end() ? nullptr : *found;
}

void addMissing(std::vector<GameObject*>& list, const std::vector<GameObject*>& pieces)
{
    for (GameObject* piece : pieces)
        if (!contains(list, piece))
            list.push_back(piece);
}

bool isChained(const GameCell& cell)
{
    return dynamic_cast<GameTopObjectChain*>(cell.getTopObject()) != nullptr;
}

// The player's piece, where it belongs to the group.
GameObject* mainOf(const std::vector<GameObject*>& pieces, const GameObjects& swapedObjects,
                   GameObject* otherwise)
{
    // The order of the swap decides: if both swapped pieces are in the group, the first one is the
    // main piece.
    for (const Ref<GameObject>& swaped : swapedObjects)
        if (contains(pieces, swaped.get()))
            return swaped.get();
    return otherwise;
}

Ref<Combination> combinationOf(const std::vector<GameObject*>& pieces, GameObject* main, int type)
{
    GameObjects objects;
    for (GameObject* piece : pieces)
        objects.push_back(Ref(piece));
    return make<Combination>(std::move(objects), Ref(main), type);
}

void append(Combinations& result, const Combinations& others)
{
    result.insert(result.end(), others.begin(), others.end());
}

}

// Finished pieces may already be in the result when no small bomb was found; they stay there and
// the later stages add to them.
Combinations CombinationFinder::find(const GameObjects& swapedObjects, bool onlyFirst) const
{
    Combinations result;
    if (GameObject* fired = findAutoDestroyObject(result)) {
        // The small bomb's blast is already in the result, so it must not go off again in the
        // chain. The swapped pieces are held back too.
        GameObjects excluded = swapedObjects;
        excluded.push_back(Ref(fired));
        append(result, CombinationBuilder::checkBombs(matrix, result, excluded));
        return result;
    }
    // A type of 0 means that the two make no special pair and the normal search goes on.
    if (swapedObjects.size() == 2)
        if (const int pair = SpecialPairs::typeOf(*swapedObjects[0], *swapedObjects[1])) {
            result.push_back(
                SpecialPairs::getCombination(matrix, pair, *swapedObjects[0], *swapedObjects[1]));
            // The pair has been used up by its joint effect, so neither piece may also go off
            // alone.
            append(result, CombinationBuilder::checkBombs(matrix, result, swapedObjects));
            return result;
        }
    append(result, getCombinationsFromLines(getAllLines(onlyFirst), swapedObjects));
    // Has to follow the runs, as it asks whether the result already holds something.
    getAllDestroyed(result, swapedObjects);
    // Nothing is excluded here: a special that is part of a run goes off with it.
    append(result, CombinationBuilder::checkBombs(matrix, result));
    return result;
}

// Collects pieces to the right or downwards. Each is compared with the start piece, not with the
// one before it. The start cell passes the same tests, so a chain on it gives an empty line.
CombinationFinder::Line CombinationFinder::check(int x, int y, bool vertical) const
{
    Line line;
    const GameObject* start = matrix.getObject(x, y);
    if (!start)
        return line;
    for (const GameCell* cell = matrix.getCell(x, y); cell; cell = matrix.getCell(x, y)) {
        GameObject* piece = cell->getObject();
        if (!piece || isChained(*cell) || !piece->canMatchWith(*start))
            break;
        line.push_back(piece);
        vertical ? ++y : ++x;
    }
    return line;
}

// Tries both directions from each cell. In a row of four, the first cell gives all four, the
// second gives three that are already taken and is dropped, and the third gives only two.
std::vector<CombinationFinder::Line> CombinationFinder::getAllLines(bool onlyFirst) const
{
    std::vector<Line> lines;
    Line taken;
    for (int x = 0; x < matrix.getWidth(); ++x)
        for (int y = 0; y < matrix.getHeight(); ++y)
            for (bool vertical : {false, true}) {
                Line line = check(x, y, vertical);
                // The end of a run found before is none of its own.
                auto isKnown = [&taken](const GameObject* piece) { return contains(taken, piece); };
                if (line.size() < RUN || std::ranges::all_of(line, isKnown))
                    continue;
                taken.insert(taken.end(), line.begin(), line.end());
                lines.push_back(std::move(line));
                // One line is enough for callers that just need to know of a run, and it saves the
                // rest of the scan.
                if (onlyFirst)
                    return lines;
            }
    return lines;
}

// Shares the lines out in falling order of rank: long runs, crossings, single runs, then the rest.
// Pieces already placed bar a line from the later shapes, so the order of these blocks decides
// which type a group gets.
Combinations CombinationFinder::getCombinationsFromLines(const std::vector<Line>& lines,
                                                         const GameObjects& swapedObjects) const
{
    Combinations result;
    Line placed;
    auto isPlaced = [&placed](const GameObject* piece) { return contains(placed, piece); };
    auto isFree = [&](const Line& line) { return std::ranges::none_of(line, isPlaced); };
    auto add = [&](const Line& pieces, GameObject* main, int type) {
        result.push_back(combinationOf(pieces, main, type));
        placed.insert(placed.end(), pieces.begin(), pieces.end());
    };

    // Without a swapped piece in it, the third piece is the main one, which is the middle of a run
    // of five.
    for (const Line& line : lines)
        if (line.size() >= LONG_RUN)
            add(line, mainOf(line, swapedObjects, line[2]), CombinationType::MATCH5);

    for (size_t first = 0; first < lines.size(); ++first)
        for (size_t second = first + 1; second < lines.size(); ++second) {
            GameObject* corner = cornerOf(lines[first], lines[second]);
            // Both lines must be unused, so a line that crosses two others joins only the first of
            // them.
            if (!corner || !isFree(lines[first]) || !isFree(lines[second]))
                continue;
            // The corner is in both lines but is listed once: two runs of three make five pieces.
            Line both = lines[first];
            addMissing(both, lines[second]);
            add(both, corner, getCrossCombinationType(*corner));
        }

    for (const Line& line : lines)
        if (isFree(line)) {
            // Two neighbours with different x lie in a row. Runs of five and more are already
            // placed, so any length other than three here is four.
            const bool isRow = line[0]->getPosition()->getGameX() != line[1]->getPosition()->getGameX();
            const int four = isRow ? CombinationType::MATCH4_ROW : CombinationType::MATCH4_COL;
            add(line, mainOf(line, swapedObjects, line[0]),
                line.size() == RUN ? CombinationType::MATCH3 : four);
        }

    // What is left of runs that touch a shape.
    Line leftovers;
    // When a run of five crosses a run of three, the five take the shared piece and the other two
    // end up here. Remains of several runs go into one combination.
    for (const Line& line : lines)
        addMissing(leftovers, line);
    std::erase_if(leftovers, isPlaced);
    if (!leftovers.empty())
        add(leftovers, mainOf(leftovers, swapedObjects, leftovers[0]), CombinationType::UNKNOWN);
    return result;
}

// Judges by the four neighbours of the corner, not by the lines. Right and bottom alone give an L;
// left, right and bottom give a T.
int CombinationFinder::getCrossCombinationType(const GameObject& corner) const
{
    const int x = corner.getPosition()->getGameX();
    const int y = corner.getPosition()->getGameY();
    auto matches = [&](int dx, int dy) {
        const GameObject* neighbour = matrix.getObject(x + dx, y + dy);
        return neighbour && corner.canMatchWith(*neighbour);
    };
    const bool left = matches(-1, 0), right = matches(1, 0), top = matches(0, -1), bottom = matches(0, 1);
    if (left && right && top && bottom)
        return CombinationType::CROSS;
    const bool isT = ((left || right) && top && bottom) || ((top || bottom) && left && right);
    return isT ? CombinationType::TTYPE : CombinationType::LTYPE;
}

// Does two things: it adds each finished piece on the way, and it stops at the first small bomb
// and returns it. Null means only that there was no small bomb; the result may still have grown.
GameObject* CombinationFinder::findAutoDestroyObject(Combinations& result) const
{
    for (const Ref<GameCell>& cell : matrix.getCells()) {
        GameObject* piece = cell->getObject();
        if (CombinationBuilder::isSmallBomb(piece)) {
            // The cast relies on each kind accepted by isSmallBomb being a
            // GameObjectColorLineBomb.
            result.push_back(CombinationBuilder::getSmallBombCombination(
                matrix, static_cast<GameObjectColorLineBomb&>(*piece)));
            return piece;
        }
        if (Ref<Combination> finished = CombinationBuilder::getFinishedCombination(matrix, piece))
            result.push_back(finished);
    }
    return nullptr;
}

void CombinationFinder::getAllDestroyed(Combinations& result, const GameObjects& swapedObjects) const
{
    // Read before the loop, so that a piece collected here does not count as a match for the next
    // one.
    const bool hasMatch = !result.empty();
    for (const Ref<GameCell>& cell : matrix.getCells()) {
        GameObject* piece = cell->getObject();
        if (!cell->isDropDownCollector() || !dynamic_cast<GameObjectDropDown*>(piece))
            continue;
        // A swap must make a match as well.
        if (hasMatch || !contains(swapedObjects, piece))
            result.push_back(combinationOf({piece}, piece, CombinationType::UNKNOWN));
    }
}

// Looking only right and down is enough to try each pair of neighbours once.
std::optional<CombinationCandidate> CombinationFinder::getCandidate() const
{
    for (int x = 0; x < matrix.getWidth(); ++x)
        for (int y = 0; y < matrix.getHeight(); ++y)
            for (GameCell* neighbour : {matrix.getCell(x + 1, y), matrix.getCell(x, y + 1)})
                if (neighbour)
                    if (std::optional<CombinationCandidate> move = tryMove(*matrix.getCell(x, y), *neighbour))
                        return move;
    return std::nullopt;
}

std::optional<CombinationCandidate> CombinationFinder::tryMove(GameCell& first, GameCell& second) const
{
    Ref<GameObject> piece1(first.getObject());
    Ref<GameObject> piece2(second.getObject());
    // Both pieces must be free to move and no wall may stand between the cells.
    if (!piece1 || !piece2 || !piece1->isMovable(&first) || !piece2->isMovable(&second) ||
        LevelCellWalls::CheckJointWalls(&first, &second))
        return std::nullopt;
    // Two specials work without a run, so the board need not be touched.
    if (SpecialPairs::typeOf(*piece1, *piece2))
        return CombinationCandidate(piece1, piece2, {piece1, piece2});

    // From here to the moves back there must be no return, or the board would stay swapped. The
    // two Refs keep hold of the pieces meanwhile.
    first.moveObject(piece2);
    second.moveObject(piece1);
    GameObjects line;
    // The cheap test around the two cells comes before the scan of the board. It has to stop at
    // chains as check does; otherwise it could report a run that getAllLines does not find, and
    // front() would be called on an empty list.
    if (isInRun(first, true) || isInRun(second, true)) {
        const std::vector<Line> found = getAllLines(true);
        for (GameObject* piece : found.front())
            line.push_back(Ref(piece));
    }
    // Undone whether or not a run was found.
    first.moveObject(piece1);
    second.moveObject(piece2);
    if (line.empty())
        return std::nullopt;
    return CombinationCandidate(piece1, piece2, line);
}

// Counts matching pieces on both sides of the cell and adds the cell itself: two to the left and
// one to the right make 1 + 2 + 1 = 4. Row and column are counted apart, so one neighbour in each
// is no run. The cell must hold a piece.
bool CombinationFinder::isInRun(const GameCell& cell, bool chainsEndRuns) const
{
    auto count = [&](int dx, int dy) {
        size_t matching = 0;
        const Position& place = cell.getPosition();
        for (int step = 1;; ++step) {
            const GameCell* next = matrix.getCell(place.getGameX() + dx * step, place.getGameY() + dy * step);
            if (!next || !next->getObject() || (chainsEndRuns && isChained(*next)) ||
                !next->getObject()->canMatchWith(*cell.getObject()))
                return matching;
            ++matching;
        }
    };
    return 1 + count(-1, 0) + count(1, 0) >= RUN || 1 + count(0, -1) + count(0, 1) >= RUN;
}

// Chained neighbours count here, unlike in the search for moves. No cell or an empty one gives
// false.
bool CombinationFinder::isCombinationForCell(const GameCell* targetCell) const
{
    return targetCell && targetCell->getObject() && isInRun(*targetCell, false);
}

}
