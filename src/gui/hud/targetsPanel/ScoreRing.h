#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class GameStats;

// Fills with the score, past the marks of the three stars.
class ScoreRing : public Disposable {
public:
    ScoreRing(Clip& score, GameStats& stats);

    void update();

protected:
    ~ScoreRing() override;

    void onMade() override;

private:
    // In degrees.
    double angleOf(int score) const;
    Ref<DisplayObject> maskHalf(const char* bar, double x);
    void show(double angle);
    void light(int star);

    Ref<Clip> score;
    Ref<GameStats> stats;
    Ref<DisplayObject> firstHalf;
    Ref<DisplayObject> secondHalf;
    double shownAngle = 0;
    // The highest one that has lit up.
    int curStar = 0;
    TweenHandle filling;
};

}
