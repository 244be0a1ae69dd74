#pragma once

#include "game/GameFieldController.h"
#include "game/GameStats.h"
#include "game/canvas/GameFieldCanvas.h"

namespace quenbrook {

// A level that ends without ribbons, windows and server.
class PlayedLevel : public GameFieldController {
public:
    // The board appears in the container.
    PlayedLevel(Ref<Level> level, DisplayObjectContainer& parent);

    void start();
    // For a board that was changed by hand.
    void beginTurn() { pass(LevelPhase::MOVING); }
    // The player's next move is awaited.
    bool isWaiting() const { return !isFinished() && !canvas->isLocked(); }
    bool isEnded() const { return ended; }

    void onPreWin() override;
    void onWin() override { end(GameStats::RESULT_WIN); }
    void onPrelose() override { end(GameStats::RESULT_LOSE_MOVES); }
    void onBombBoom() override { end(GameStats::RESULT_LOSE_BOMBS); }
    void onLose(bool, bool) override { end(stats->getResult()); }

    void onBoostUsed(Item& item, const BoostTarget& target) override;
    Point getCollectTargetPoint(const GameObject&) const override { return {-200, 200}; }

    // Boosts that acted.
    int boostsUsed = 0;

protected:
    void create() override;

private:
    void end(int result);

    DisplayObjectContainer& parent;
    bool ended = false;
};

}
