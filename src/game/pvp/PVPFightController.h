#pragma once

#include "game/pvp/PVPFightData.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class GameStats;
class PVPProgressPanel;

// A duel: levels in a ring on one budget of moves, against an opponent's recorded run. It lives as long as
// the level that is being played.
class PVPFightController : public Disposable {
public:
    // The boosts are for the first level only.
    PVPFightController(Ref<PVPFightData> fightData, std::vector<Ref<Item>> startBoosts,
                       Ref<Item> adBoost = {});
    ~PVPFightController() override;

    void start();

    PVPFightData& getFightData() const { return *fightData; }
    PVPFoePlayer& getFoe() const { return fightData->getFoe(); }
    const std::vector<Ref<Item>>& getStartBoosts() const { return startBoosts; }
    // What an advert gave, or none.
    Item* getAdBoost() const { return adBoost.get(); }
    Level* getCurrentLevel() const;

    // Moves. Those bought may take the number of moves made beyond the budget.
    int getMovesLeft() const { return movesLeft; }
    int getMovePast() const { return movesPast; }
    // As the level would have them if it were played alone.
    int getMovesLeftForCurrentLevel() const;

    // The totals, and how much the level being played counts. The opponent is a move ahead, unless `prev`
    // asks for as many moves as were made.
    int getMyCurrentScore() const;
    int getMyCurrentMult() const { return mult; }
    int getFoeCurrentScore(bool prev = false) const;
    int getFoeCurrentMult() const;
    int getFoeCurrentLevelId() const;

    // As the level tells it
    void onMoveStart();
    void onMoveFinish();
    void onWinCurrentLevel();
    void onLose();

private:
    int ringIndex() const;
    void play();
    // None between two levels.
    PVPProgressPanel* panel() const;

    // The end
    struct Result {
        int myScore;
        int foeScore;
        int stepBefore;
    };
    void decide(bool canGoOn);
    void offerMoves(const Result& result);
    void onMovesBought(Item& item, int count);
    void win(const Result& result);
    void lose(const Result& result);
    void report(const Result& result, Callback<const Value&> onReply);
    void onReported(const Value& reply, const Callback<const Value&>& onReply);
    void onRefused();
    void onWinReported(const Result& result, const Value& reply);

    Ref<PVPFightData> fightData;
    std::vector<Ref<Item>> startBoosts;
    Ref<Item> adBoost;
    // Of the level being played: its screen goes before the next one is there.
    Ref<GameStats> stats;
    std::vector<Ref<GameStats>> allStats;
    // Of the levels won.
    int score = 0;
    int levelIndex = 0;
    int mult = 1;
    int movesLeft = 0;
    int movesPast = 0;
    int movesOnCurrentLevel = 0;
};

}
