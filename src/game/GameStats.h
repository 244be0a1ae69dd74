#pragma once

#include "platform/base/GuardedInt.h"
#include "staticData/levels/Level.h"

#include <map>

namespace quenbrook {

// Moves, score, collected pieces and the result of one level.
class GameStats : public Counted {
public:
    static constexpr int RESULT_EXIT = 0;
    static constexpr int RESULT_WIN = 1;
    static constexpr int RESULT_LOSE_MOVES = 2;
    static constexpr int RESULT_LOSE_BOMBS = 3;
    static constexpr int RESULT_NO_GEMS_TO_MOVE = 4;

    // Pieces by type.
    using Counts = std::map<int, int>;

    explicit GameStats(Level& level) : level(&level), movesLeft(level.getMoves()) {}

    Level& getLevel() const { return *level; }
    // -1 until the level ends.
    int getResult() const { return result; }
    void setResult(int value) { result = value; }
    bool isWin() const { return result == RESULT_WIN; }

    // Moves and score
    int getMovesLeft() const { return movesLeft; }
    void setMoves(int value) { movesLeft = value; }
    void addMoves(int count) { movesLeft += count; }
    // Of the tester console.
    void setMovesCheat(int value) { movesLeft = value; }
    int getMovePast() const { return movesPast; }
    void onMoveStart();
    int getScore() const { return score; }
    void addScore(int value) { score += value; }

    // What was collected. Pieces that still fly to the targets panel are given apart.
    void collect(int type) { ++collected[type]; }
    int getCollectedCountById(int id) const;
    bool isTargetsComplete() const { return isTargetsCompleteWithCollecting({}); }
    bool isTargetsCompleteWithCollecting(const Counts& collecting) const;
    // Exactly the target's count is not yet complete: the board goes on making such pieces until one more.
    bool isTargetComplete(int id, const Counts& collecting) const;

    // For the server
    int getStars() const;
    int getCollectedDiamonds() const;
    Value getServerStats() const;

    // The bonus blast
    bool isMegaBoomSkipped() const { return megaBoomSkipped; }
    void setMegaBoomSkip() { megaBoomSkipped = true; }

private:
    int countWith(const Counts& collecting, int id) const;

    Ref<Level> level;
    int result = -1;
    GuardedInt movesLeft;
    int movesPast = 0;
    int score = 0;
    std::map<int, GuardedInt> collected;
    bool megaBoomSkipped = false;
};

}
