#pragma once

#include "game/logic/info/ObjectDestroyInfo.h"

namespace quenbrook {

class ClipAnim;
class GameFieldCanvas;

// Top layer of the board: effects that play once, and the scores that rise from destroyed pieces.
class EffectsContent : public Sprite {
public:
    using OnComplete = Callback<ClipAnim&>;

    explicit EffectsContent(GameFieldCanvas& canvas) : canvas(canvas) {}

    // Each plays the clip once, removes it, and answers it while it plays; none where there is no such art.
    ClipAnim* playAnimation(const std::string& name, const Position& position, OnComplete onComplete = {},
                            bool bottom = false, double scale = 1);
    ClipAnim* playAnimationClip(Ref<ClipAnim> clip, const Position& position, OnComplete onComplete = {},
                                bool bottom = false, double scale = 1);
    ClipAnim* playAnimationOnPoint(Ref<ClipAnim> clip, Point point, OnComplete onComplete = {},
                                   bool bottom = false, double scale = 1);
    // On another container: the stage, an icon of a panel.
    static ClipAnim* playAnimationOnSprite(Ref<ClipAnim> clip, Point point, DisplayObjectContainer& container,
                                           OnComplete onComplete = {}, bool bottom = false, double scale = 1);

    void playScore(const ObjectDestroyInfo& info);

protected:
    void onMade() override;

private:
    void showScore(int score, int color, Point from);

    GameFieldCanvas& canvas;
    Ref<Sprite> popups;
};

}
