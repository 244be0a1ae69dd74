#pragma once

#include "core/TouchLock.h"
#include "game/LevelStart.h"
#include "game/LevelState.h"
#include "game/combinations/Combination.h"
#include "platform/base/Geometry.h"

namespace quenbrook {

class BoostsPanel;
class CommonWindow;
class FieldChange;
class GameContainer;
class GameFieldCanvas;
class GameObject;
class GameStats;
class TargetsPanel;
class UserOfferDiamonds;
struct BoostTarget;

// Owns one running level and its board, and decides how it ends.
class GameFieldController : public Disposable {
public:
    // There is one at a time, started by the level's screen and ended with it.
    static GameFieldController* getInstance();
    static GameFieldController* startGame(const LevelStart& start, GameContainer& container);
    static void finishGame();

    // Without a screen nobody sees the level.
    explicit GameFieldController(const LevelStart& start, GameContainer* container = nullptr);
    void dispose() override;

    // The level being played is a copy of its own.
    Level* getLevel() const { return level.get(); }
    GameStats* getStats() const { return stats.get(); }
    GameFieldCanvas* getCanvas() const { return canvas.get(); }
    // None where no screen shows the level.
    GameContainer* getContainer() const { return container.get(); }
    // Where, or for whom, it is played; each may be none.
    UserMap* getUserMap() const { return userMap.get(); }
    UserMonster* getUserMonster() const { return userMonster.get(); }
    bool isFromEditor() const { return fromEditor; }
    // The diamond offer that ran when the level began, or none.
    UserOfferDiamonds* getUserOfferDiamonds() const { return userOfferDiamonds.get(); }

    LevelPhase getPhase() const { return state.getPhase(); }
    // From the win, the last move or a bomb on, until the player goes on.
    bool isFinished() const { return state.isFinished(); }
    // Pieces that still fly to the targets panel count.
    bool isAllTargetsCompleted() const;
    // The player has won, and the server doesn't know yet.
    bool isWinUnreported() const { return isAllTargetsCompleted() && !isReported; }
    // Few moves are left.
    virtual bool needShowHelper() const;

    // The turn, as the board tells it
    virtual void onStart();
    void onUserMove(const FieldChange& change);
    virtual void onTurnStart();
    virtual void onTurnFinish();
    void checkFinish();
    void delayFinish(bool isMegaBoom = false);

    // What is collected
    void onCollect(GameObject& object);
    virtual void addScore(int score);
    // By how much the scores over the board are multiplied: in a fight the player's present factor.
    virtual int getScoreMult() const { return 1; }
    // Of the whole fight, 0 where there is none.
    virtual int getFightMoves() const { return 0; }
    // In stage coordinates; (0, 0) when no target takes the piece.
    virtual Point getCollectTargetPoint(const GameObject& object) const;

    // Boosts. Picked from the panel, aimed on the board, applied, and only then reported; the callback hears
    // of the server's reply.
    void onBoostStartUse(Item& item, Callback<> onUsed = {});
    // The player has none left.
    void onBoostBuy(Item& item, Callback<> onBought);
    void onBoostApplyUse();
    void onBoostCancelUse();
    virtual void onBoostUsed(Item& item, const BoostTarget& target);
    Item* getCurrentBoost() const;
    void updateBoostsPanel();

    // The win: a ribbon, the bonus blast, the report
    virtual void onPreWin();
    // False when it runs already.
    bool onMegaBoomStart() { return pass(LevelPhase::BLAST); }
    void onWinCollectComplete();
    virtual void onWin();

    // No moves, a bomb, no possible move, or the player leaves
    virtual void onPrelose();
    virtual void onBombBoom();
    virtual void onExit();
    virtual void onLose(bool onExit, bool onTimers);
    // The result of a duel stands.
    void onReport() { pass(LevelPhase::OVER); }
    // Bought moves. They lift the score to three stars unless told otherwise.
    void onMoveAdd(Item& item, int count, bool increaseStars = true);

    // What testers may do
    virtual void testWin(bool needSb);
    virtual void testLose();

protected:
    // Takes the place of the one level that there is.
    static GameFieldController* setInstance(Ref<GameFieldController> controller);

    void onMade() override;
    ~GameFieldController() override;

    // The statistics and the board.
    virtual void create();
    virtual bool isMegaBoomNeed() const;
    // Back to the world map.
    virtual void finish(bool lose, Callback<> onComplete = {});

    // The one way from phase to phase. Locks and windows follow. False where the present one doesn't lead
    // there.
    bool pass(LevelPhase next);
    void winAnimation();
    // Whether there was something to act on.
    bool applyBoost(Item& item, const BoostTarget& target);

    Ref<GameStats> stats;
    Ref<GameFieldCanvas> canvas;
    // While the board moves.
    TouchLock turnLock;

private:
    // None without a screen.
    BoostsPanel* boostsPanel() const;
    TargetsPanel* targetsPanel() const;

    // An idle player, and a board that nothing holds.
    bool isMoveAwaited() const;
    // The board rests: the next move, or the end.
    void goOn();
    void putBoostBack();

    void listenToOffersAndShop();
    void applyStartBoosts();
    void showEventNotices();
    bool useOnBoard(Item& item, const BoostTarget& target);
    Combinations getBoostCombinations(const Item& item, const BoostTarget& target) const;
    void onItemUsed(Item& item);
    void freeSkipButton();

    void report(Callback<const Value&> onReply);
    void onWinReported(const Value& reply);
    void onWinRefused();
    void afterServer(const Value& reply);
    void finishMonster(const Value& reply);
    void onLoseReported(const Value& reply, bool onTimers);
    void playAgain();
    bool leaveToEditor();

    void showFailWindow(bool timers);
    void onRescue(Item& item);
    void onBombsDelayed(Item& item);
    void flyMoves(Item& item, int count);

    Weak<GameContainer> container;
    Ref<UserMap> userMap;
    Ref<UserMonster> userMonster;
    Ref<Level> level;
    std::vector<Ref<Item>> startBoosts;
    bool fromEditor;
    bool fromTestLevels;
    Ref<UserOfferDiamonds> userOfferDiamonds;

    LevelState state;
    // Asks whether the player wants to leave.
    Weak<CommonWindow> exitWindow;
    Weak<CommonWindow> boostShop;
    // Waits for pieces in flight that the level has left.
    int delaysCount;
    bool wasSocialRequest = false;
    bool isReported = false;
    Callback<> onBoostUseCallback;
};

}
