#pragma once

#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"

namespace quenbrook {

// The rules by which a level goes on and ends, without windows and server: the board's other half.
class PlayedLevel : public GameFieldController {
public:
    // The board appears in the container.
    PlayedLevel(Ref<Level> level, DisplayObjectContainer& parent);
    ~PlayedLevel() override;
    void dispose() override;

    void start();
    // The player's next move is awaited.
    bool isWaiting() const { return !finished && !canvas->isLocked(); }
    bool isEnded() const { return ended; }

    Level* getLevel() const override { return level.get(); }
    GameStats* getStats() const override { return stats.get(); }
    GameFieldCanvas* getCanvas() const override { return canvas.get(); }
    GameContainer* getContainer() const override { return nullptr; }
    bool isFinished() const override { return finished; }
    bool isAllTargetsCompleted() const override;

    void onUserMove(const FieldChange& change) override;
    void onTurnStart() override;
    void onTurnFinish() override;
    void checkFinish() override;
    void delayFinish(bool isMegaBoom) override;
    void onBombBoom() override;
    void onLose(bool isExit, bool isRestart) override;
    void onWinCollectComplete() override { end(GameStats::RESULT_WIN); }

    void onCollect(GameObject& object) override;
    void addScore(int score) override { stats->addScore(score); }
    Point getCollectTargetPoint(const GameObject& object) const override { return {-200, 200}; }

    void onBoostCancelUse() override;
    void onBoostUsed(Item& item, const BoostTarget& target) override;
    Item* getCurrentBoost() const override;

    // Boosts that acted.
    int boostsUsed = 0;

protected:
    void onMade() override;

private:
    void end(int result);

    Ref<Level> level;
    DisplayObjectContainer& parent;
    Ref<GameStats> stats;
    Ref<GameFieldCanvas> canvas;
    bool moving = false;
    bool finished = false;
    bool ended = false;
};

}
