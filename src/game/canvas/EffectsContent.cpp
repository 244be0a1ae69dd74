#include "game/canvas/EffectsContent.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "customDisplayObjects/ClipText.h"
#include "game/GameConst.h"
#include "game/GameFieldController.h"
#include "game/canvas/GameFieldCanvas.h"
#include "otherutils/SpriteUtils.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

#include <cmath>

namespace quenbrook {

namespace {

constexpr double SCORE_DELAY = 0.2;
constexpr double SCORE_RISE_TIME = 1.5;
constexpr double SCORE_RISE = 50;
// Share of the rise after which the number grows.
constexpr double SCORE_GROWS_FROM = 0.65;
// Parts the number from the pieces, which have its colours and dark outlines.
constexpr int SCORE_STROKE = 0xFFFBF0;

// Three quarters of the light, so that yellow shows on the stroke.
int darker(int rgb)
{
    return rgb - (rgb >> 2 & 0x3F3F3F);
}

}

void EffectsContent::onMade()
{
    Sprite::onMade();
    popups = addChild(make<Sprite>());
}

ClipAnim* EffectsContent::playAnimation(const std::string& name, const Position& position,
                                        OnComplete onComplete, bool bottom, double scale)
{
    return playAnimationClip($animCache(name), position, std::move(onComplete), bottom, scale);
}

ClipAnim* EffectsContent::playAnimationClip(Ref<ClipAnim> clip, const Position& position,
                                            OnComplete onComplete, bool bottom, double scale)
{
    return playAnimationOnPoint(std::move(clip), position.getXY(), std::move(onComplete), bottom, scale);
}

ClipAnim* EffectsContent::playAnimationOnPoint(Ref<ClipAnim> clip, Point point, OnComplete onComplete,
                                               bool bottom, double scale)
{
    return playAnimationOnSprite(std::move(clip), point, *this, std::move(onComplete), bottom, scale);
}

ClipAnim* EffectsContent::playAnimationOnSprite(Ref<ClipAnim> clip, Point point,
                                                DisplayObjectContainer& container, OnComplete onComplete,
                                                bool bottom, double scale)
{
    if (!clip)
        return nullptr;
    clip->setScale(scale);
    return SpriteUtils::playAndRemove(clip.get(), &container, point, std::move(onComplete), bottom);
}

void EffectsContent::playScore(const ObjectDestroyInfo& info)
{
    const int score = info.getScore() * canvas.getController().getScoreMult();
    if (score <= 0)
        return;
    const GameObject& piece = *info.getGameObject();
    const Point from = {std::trunc(piece.x()), std::trunc(piece.y())};
    const int color = GameConst::getScoreTextColor(piece);
    after(SCORE_DELAY, Callback(this, [=, this] { showScore(score, color, from); }));
}

void EffectsContent::showScore(int score, int color, Point from)
{
    Ref<ClipText> text =
        make<ClipText>(200, 70, std::to_string(score),
                       TextFormat{.font = "stroke_digits", .size = 48, .color = darker(color)});
    // Upright on a board that stands on its head.
    const double upright = canvas.scaleY();
    text->setStroke(SCORE_STROKE);
    text->setAutoScale(true);
    text->setTouchable(false);
    text->alignPivot();
    text->moveTo(from);
    text->setScaleY(upright);
    text->setAlpha(0.9);
    popups->addChild(text);

    auto rise = [=, text = text.get()](double part) {
        text->setY(from.y - SCORE_RISE * part * upright);
        if (part <= SCORE_GROWS_FROM)
            return;
        const double scale = 1 + (part - SCORE_GROWS_FROM) / SCORE_GROWS_FROM;
        text->setScaleX(scale);
        text->setScaleY(scale * upright);
    };
    auto remove = [text = text.get()] { text->removeFromParent(true); };
    tween(SCORE_RISE_TIME)
        .onUpdate(Callback(text.get(), rise))
        .onComplete(Callback(text.get(), remove))
        .start();
    tween(text, 1.1).alpha(0).delay(0.5).ease(expoInOut).start();
}

}
