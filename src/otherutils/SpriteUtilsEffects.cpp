// Attention, please: zooms, pulses and what else runs for a while.

#include "customDisplayObjects/Clip.h"
#include "customDisplayObjects/ClipAnim.h"
#include "otherutils/EventController.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/IdentityMap.h"
#include "platform/base/Numbers.h"
#include "platform/base/Random.h"
#include "platform/base/Run.h"
#include "platform/display/Canvas.h"
#include "platform/display/Display.h"
#include "platform/display/Filter.h"
#include "platform/display/RenderTexture.h"
#include "platform/display/Touch.h"
#include "platform/skeleton/Armature.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"

#include <cmath>
#include <numbers>

namespace quenbrook {

namespace {

struct Blink {
    double scaleBefore;
    TweenHandle tween;
};

PerRun<IdentityMap<DisplayObject, Blink>> blinks;
PerRun<IdentityMap<DisplayObject, TweenHandle>> blinkingObjects;
PerRun<IdentityMap<DisplayObject, bool>> zoomingSprites;
PerRun<IdentityMap<DisplayObject, TweenHandle>> loopedZoomingSprites;

void zoomStep(DisplayObject& sprite, double zoomTo, double zoomDuration, double zoomPause, bool changePos)
{
    SpriteUtils::zoomSprite(sprite, zoomTo, zoomDuration, changePos);
    auto next = [=, sprite = &sprite] { zoomStep(*sprite, zoomTo, zoomDuration, zoomPause, changePos); };
    loopedZoomingSprites->set(sprite, after(zoomPause, Callback(&sprite, next)));
}

// Circle and band that a finger of this width covers on its way.
void drawTrace(Canvas& brush, Point from, Point to, double radius)
{
    brush.clear();
    brush.beginFill(0xFFFFFF);
    brush.drawCircle(to.x, to.y, radius);
    if (Point way = to - from; way.length() > 0) {
        Point aside = Point{way.y, -way.x} * (radius / way.length());
        brush.drawQuadrilateral(from - aside, from + aside, to + aside, to - aside);
    }
    brush.endFill();
}

}

ClipAnim* SpriteUtils::playAndRemove(ClipAnim* movie, DisplayObjectContainer* container, Point position,
                                     Callback<ClipAnim&> onComplete, bool bottom)
{
    if (!movie || !container || movie->isDisposed() || container->isDisposed())
        return movie;
    movie->moveTo(position);
    container->addChildAt(*movie, bottom ? 0 : container->numChildren());
    movie->setOnComplete(Callback([onComplete](ClipAnim& clip) {
        clip.removeFromParent(true);
        onComplete(clip);
    }));
    return movie;
}

void SpriteUtils::setOnAnimCompleteCallback(Armature& armature, Callback<> callback)
{
    armature.display().once(Animation::LOOP_COMPLETE, Callback([callback] { callback(); }));
}

void SpriteUtils::setClipUntouchable(DisplayObject& clip, double time)
{
    clip.setTouchable(false);
    after(time, Callback(&clip, [clip = &clip] { clip->setTouchable(true); }));
}

// ---- Zooms

void SpriteUtils::zoomSprite(DisplayObject& sprite, double zoomTo, double zoomDuration, bool changePos)
{
    if (zoomingSprites->has(sprite))
        return;
    zoomingSprites->set(sprite, true);
    Point start{double(cut(sprite.x())), double(cut(sprite.y()))};
    auto zoom = [=, sprite = &sprite](double factor) {
        if (changePos)
            sprite->moveTo({start.x - sprite->width() * (factor - 1) / 2,
                            start.y - sprite->height() * (factor - 1) / 2});
        sprite->setScale(factor);
    };
    Timeline timeline;
    timeline.append(tween(zoomDuration).from(1).to(zoomTo).onUpdate(Callback(&sprite, zoom)));
    timeline.append(tween(zoomDuration).from(zoomTo).to(1).onUpdate(Callback(&sprite, zoom)));
    timeline.onComplete(Callback(&sprite, [sprite = &sprite] { zoomingSprites->remove(*sprite); }));
    timeline.play();
}

void SpriteUtils::startLoopZoom(DisplayObject& sprite, double zoomTo, double zoomDuration, bool changePos)
{
    startLoopPauseZoom(sprite, zoomTo, zoomDuration, 0.5, changePos);
}

void SpriteUtils::startLoopPauseZoom(DisplayObject& sprite, double zoomTo, double zoomDuration,
                                     double zoomPause, bool changePos)
{
    if (!loopedZoomingSprites->has(sprite))
        zoomStep(sprite, zoomTo, zoomDuration, zoomPause, changePos);
}

void SpriteUtils::stopLoopZoom(const DisplayObject& sprite)
{
    if (const TweenHandle* next = loopedZoomingSprites->find(sprite))
        next->stop();
    loopedZoomingSprites->remove(sprite);
}

void SpriteUtils::stopAllLoopZooms()
{
    for (const Ref<DisplayObject>& sprite : loopedZoomingSprites->objects())
        stopLoopZoom(*sprite);
}

// ---- Pulses

void SpriteUtils::setBlink(DisplayObject* clip, double fromScaleDiff)
{
    if (!clip)
        return;
    freeBlink(clip);
    double scale = clip->scale();
    auto pulse = tween(clip, 0.5).scale(scale + 0.2 - fromScaleDiff).endless().backAndForth();
    blinks->set(*clip, {scale, pulse.start()});
}

void SpriteUtils::freeBlink(DisplayObject* clip)
{
    Blink* blink = clip ? blinks->find(*clip) : nullptr;
    if (!blink)
        return;
    blink->tween.stop();
    clip->setScale(blink->scaleBefore);
    blinks->remove(*clip);
}

void SpriteUtils::blinkSpriteStart(DisplayObject& sprite, double duration, int color, double startAlpha,
                                   double finishAlpha, double blur, double strength)
{
    blinkSpriteStop(&sprite);
    auto glow = make<GlowFilter>(color, finishAlpha, blur, blur, strength);
    sprite.setFilter(glow);
    auto pulse = tween(glow, duration).alpha(startAlpha).endless().backAndForth();
    blinkingObjects->set(sprite, pulse.start());
}

void SpriteUtils::blinkSpriteStop(DisplayObject* sprite)
{
    if (!sprite)
        return;
    sprite->setFilter(nullptr);
    if (TweenHandle* running = blinkingObjects->find(*sprite))
        running->stop();
    blinkingObjects->remove(*sprite);
}

void SpriteUtils::shake(DisplayObject* item, int repeatCount)
{
    if (!item)
        return;
    constexpr double step = 0.1;
    Point start{item->x(), item->y()};
    Point offset{1 + Random::general().next() * 5, 1 + Random::general().next() * 5};
    tween(item, step)
        .x(start.x, start.x + offset.x)
        .y(start.y, start.y + offset.y)
        .ease(expoInOut)
        .delay(step)
        .repeat(repeatCount)
        .start();
    tween(item, step).x(start.x).y(start.y).ease(expoInOut).delay((repeatCount + 1) * step).start();
}

// ---- Rubbing out

Ref<Image> SpriteUtils::makeErasable(DisplayObject& object, double eraseSize, Callback<> eraseCallback)
{
    DisplayObjectContainer* parent = object.parent();
    if (!parent)
        return nullptr;
    Rectangle bounds = object.getBounds(parent);
    int index = parent->getChildIndex(&object);
    object.moveTo({object.x() - bounds.x, object.y() - bounds.y});
    double sharpness = object.stage() ? object.stage()->display().contentScaleFactor() : 1;
    Ref<RenderTexture> surface = RenderTexture::ofSize(bounds.width, bounds.height, sharpness);
    surface->draw(object);

    auto image = make<Image>(surface);
    image->setName(object.name());
    image->moveTo({bounds.x, bounds.y});
    object.removeFromParent(true);
    parent->addChildAt(image, index);

    auto brush = make<Canvas>();
    brush->setBlendMode(BlendMode::Erase);
    Image* target = image.get();
    auto erase = [=](TouchEvent& event) {
        const Touch* touch = event.getTouch(*target);
        if (!touch || touch->phase == TouchPhase::Hover || touch->phase == TouchPhase::Stationary)
            return;
        drawTrace(*brush, touch->getPreviousLocation(*target), touch->getLocation(*target), eraseSize / 2);
        surface->draw(*brush);
        eraseCallback();
    };
    EventController::addEventListener(target, TouchEvent::TOUCH, Callback(target, erase));
    return image;
}

}
