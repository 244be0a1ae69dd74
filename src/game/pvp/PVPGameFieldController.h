#pragma once

#include "game/GameFieldController.h"

namespace quenbrook {

class PVPFightController;

// One level of a duel. It ends with its targets or with the duel's moves, and hands its result to the duel.
class PVPGameFieldController : public GameFieldController {
public:
    // None while another level runs.
    static GameFieldController* startGame(PVPFightController& fight, GameContainer& container);

    PVPGameFieldController(PVPFightController& fight, GameContainer& container);

    PVPFightController* getFightController() const { return fight.get(); }
    int getScoreMult() const override;
    int getFightMoves() const override;
    bool needShowHelper() const override;

    void onStart() override;
    void onTurnStart() override;
    void onTurnFinish() override;
    void addScore(int score) override;

    void onPreWin() override;
    void onWin() override;
    void onPrelose() override;
    void onBombBoom() override;
    void onLose(bool onExit, bool onTimers) override;

    void testWin(bool needSb) override;
    void testLose() override;

protected:
    ~PVPGameFieldController() override;

    void create() override;
    bool isMegaBoomNeed() const override { return false; }
    void finish(bool lose, Callback<> onComplete = {}) override;

private:
    void end(int result);

    Ref<PVPFightController> fight;
};

}
