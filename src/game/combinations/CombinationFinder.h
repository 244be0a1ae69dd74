#pragma once

#include "game/cells/GameFieldMatrix.h"

namespace quenbrook {

// Decides what a position on the board means: what is hit next, and whether the player can still move.
class CombinationFinder {
public:
    explicit CombinationFinder(GameFieldMatrix& matrix) : matrix(matrix) {}

    // All combinations of one wave. After a swap the two pieces stand in their new cells already.
    Combinations find(const GameObjects& swapedObjects, bool onlyFirst) const;
    // The first possible move. It tries swaps on the board itself and takes them back.
    std::optional<CombinationCandidate> getCandidate() const;
    // Whether the piece stands in a run of three, whatever covers its neighbours.
    bool isCombinationForCell(const GameCell* targetCell) const;

private:
    using Line = std::vector<GameObject*>;

    // Runs and their shapes
    Line check(int x, int y, bool vertical) const;
    std::vector<Line> getAllLines(bool onlyFirst) const;
    Combinations getCombinationsFromLines(const std::vector<Line>& lines,
                                          const GameObjects& swapedObjects) const;
    int getCrossCombinationType(const GameObject& corner) const;
    bool isInRun(const GameCell& cell, bool chainsEndRuns) const;

    // What needs no run. The small bomb that went off, or none:
    GameObject* findAutoDestroyObject(Combinations& result) const;
    void getAllDestroyed(Combinations& result, const GameObjects& swapedObjects) const;

    std::optional<CombinationCandidate> tryMove(GameCell& first, GameCell& second) const;

    GameFieldMatrix& matrix;
};

}
