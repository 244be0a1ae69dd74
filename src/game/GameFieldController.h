#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Geometry.h"

namespace quenbrook {

class FieldChange;
class GameContainer;
class GameFieldCanvas;
class GameObject;
class GameStats;
class Item;
class Level;
struct BoostTarget;

// Owns one running level and its board, and decides how it ends.
class GameFieldController : public Disposable {
public:
    // The level being played is a copy of its own.
    virtual Level* getLevel() const;
    virtual GameStats* getStats() const;
    virtual GameFieldCanvas* getCanvas() const;
    // None where no screen shows the level.
    virtual GameContainer* getContainer() const;

    // From the win, the last move or a bomb on, until the player goes on.
    virtual bool isFinished() const;
    // Pieces that still fly to the targets panel count.
    virtual bool isAllTargetsCompleted() const;

    // The turn, as the board tells it
    virtual void onUserMove(const FieldChange& change);
    virtual void onTurnStart();
    virtual void onTurnFinish();
    virtual void checkFinish();
    virtual void delayFinish(bool isMegaBoom = false);
    virtual void onBombBoom();
    virtual void onLose(bool isExit, bool isRestart);
    virtual void onWinCollectComplete();

    // What is collected
    virtual void onCollect(GameObject& object);
    virtual void addScore(int score);
    // By how much the scores over the board are multiplied: in a fight the player's present factor.
    virtual int getScoreMult() const { return 1; }
    // Of the whole fight, 0 where there is none.
    virtual int getFightMoves() const { return 0; }
    // In stage coordinates; (0, 0) when no target takes the piece.
    virtual Point getCollectTargetPoint(const GameObject& object) const;

    // Boosts
    virtual void onBoostStartUse(Item& item);
    virtual void onBoostCancelUse();
    virtual void onBoostUsed(Item& item, const BoostTarget& target);
    virtual Item* getCurrentBoost() const;

    // The player leaves, and what testers may do
    virtual void onExit();
    virtual void testWin(bool needSb);
    virtual void testLose();

    bool isMegaBoomAnimation = false;
    bool isDestroyingAllBombsAnimation = false;
    bool megaBoomSkipInited = false;
};

}
