#pragma once

#include "core/GameLoad.h"
#include "platform/base/GuardedInt.h"
#include "staticData/levels/Level.h"

#include <map>
#include <optional>

namespace quenbrook {

class GameObject;

// Moves, score, collected pieces, used items and the result of one level.
class GameStats : public Counted {
public:
    static constexpr int RESULT_EXIT = 0;
    static constexpr int RESULT_WIN = 1;
    static constexpr int RESULT_LOSE_MOVES = 2;
    static constexpr int RESULT_LOSE_BOMBS = 3;
    static constexpr int RESULT_NO_GEMS_TO_MOVE = 4;

    // Pieces by type.
    using Counts = std::map<int, int>;

    explicit GameStats(Level& level, bool isPVP = false);

    Level& getLevel() const { return *level; }
    // -1 until the level ends.
    int getResult() const { return result; }
    void setResult(int value) { result = value; }
    bool isWin() const { return result == RESULT_WIN; }

    // Moves
    int getMovesLeft() const { return movesLeft; }
    void setMoves(int value) { movesLeft = value; }
    void addMoves(int count) { movesLeft += count; }
    // Of the tester console.
    void setMovesCheat(int value) { movesLeft = value; }
    int getMovePast() const { return movesPast; }
    void onMoveStart();
    void onMoveFinish() { scoreByMoves[movesPast] = score; }

    // Score
    int getScore() const { return score; }
    void setScore(int value) { score = value; }
    void addScore(int value) { score += value; }
    int getStars() const { return level->getTargets().getStarsByScore(score); }
    // That of the third star.
    int getMaxScore() const { return level->getTargets().getStars()[2]; }

    // What was collected. Pieces that still fly to the targets panel are given apart.
    void onCollect(const GameObject& object);
    int getCollectedCountById(int id) const;
    int getCollectedDiamonds() const { return diamondsCollected; }
    bool isTargetsComplete() const { return isTargetsCompleteWithCollecting({}); }
    bool isTargetsCompleteWithCollecting(const Counts& collecting) const;
    // Exactly the target's count is not yet complete: the board goes on making such pieces until one more.
    bool isTargetComplete(int id, const Counts& collecting) const;

    // Items. Extra moves count at once.
    void onBoostUse(Item& item);
    void onBuyItem(Item& item) { buyItems.push_back(Ref(&item)); }
    void addAdBoost(Item& item) { adBoosts.push_back(Ref(&item)); }

    // Ways to go on that were paid for since a level ended last, in whichever level
    static int getFailCount() { return *FAIL_COUNT; }
    static void addFailCount(int count = 1) { *FAIL_COUNT += count; }
    static void onFinish() { *FAIL_COUNT = 0; }
    void onMovesAdShow() { ++movesAdShowed; }
    bool canShowMovesAd() const;

    // The win is decided: bombs that the bonus blast destroys don't count as collected.
    void onPreWin() { preWinCollected = collected; }
    bool isMegaBoomSkipped() const { return megaBoomSkipped; }
    void setMegaBoomSkip() { megaBoomSkipped = true; }
    void onTestWin(bool needSb);
    bool isCheatsUsed() const { return cheatsUsed; }

    // The record of the level report.
    Value getServerStats() const;

private:
    using Collected = std::map<int, GuardedInt>;

    inline static const PerLoad<int> FAIL_COUNT;

    int countWith(const Counts& collecting, int id) const;
    Value reportTargets() const;
    Value reportCollected() const;

    Ref<Level> level;
    bool isPVP;
    int result = -1;
    GuardedInt movesLeft;
    int movesPast = 0;
    int score = 0;
    std::map<int, int> scoreByMoves;

    Collected collected;
    std::optional<Collected> preWinCollected;
    int diamondsCollected = 0;

    std::vector<Ref<Item>> usedItems;
    std::vector<Ref<Item>> buyItems;
    std::vector<Ref<Item>> adBoosts;
    // "3:5108", the moves made and the item's id.
    std::vector<std::string> itemsByMoves;
    int movesAdShowed = 0;

    bool megaBoomSkipped = false;
    bool cheatsUsed = false;
};

}
