#pragma once

#include "customDisplayObjects/Clip.h"
#include "otherutils/IFinalizable.h"

#include <vector>

namespace quenbrook {

class Item;
class PVPFightController;

// Both scores of a duel and a bar that they share.
class PVPProgressPanel : public Clip, public IFinalizable {
public:
    explicit PVPProgressPanel(PVPFightController& fight);
    void free() override;

    void onStageResize();

    // The totals have changed. They count up for so many seconds. `prev` is the opponent's before his next
    // move.
    void updateMyScore(double time = 0.5);
    void updateFoeScore(double time = 0.5, bool prev = false);
    void onFoeUsedBoosts(const std::vector<Ref<Item>>& boosts);
    // Once in a duel.
    void playStartAnimation();
    void onMoveFinish() { hasShownMyMove = false; }

protected:
    ~PVPProgressPanel() override;

    void onMade() override;

private:
    struct Look;
    struct Side {
        const Look& look;
        Ref<Clip> clip = {};
        // Where the number shown runs to.
        int score = 0;
        int mult = 0;
        TweenHandle counting = {};
    };

    void draw(Side& side, const Ref<Clip>& avatar);
    // Whether the total rises by much at once.
    bool isBigMove(const Side& side, int score, int mult) const;
    void playBigMove(Side& side);
    void count(Side& side, int score, double time, double delay);
    void share(double time);
    void updateMult(Side& side, int mult, bool isAnimated);

    static const Look MY_LOOK;
    static const Look FOE_LOOK;

    Ref<PVPFightController> fight;
    Ref<Clip> content;
    Side my{MY_LOOK};
    Side foe{FOE_LOOK};
    bool hasShownMyMove = false;
    TweenHandle sharing;
};

}
