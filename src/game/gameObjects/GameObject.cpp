/*
 * Gives board pieces their shared behaviour: default answers to the logic's questions, the
 * swapping of the art, and three short tweens that move that art. The tweens act on `content` and
 * not on the piece, so the sprite's own place on the board isn't disturbed. Each ends in
 * `resetContent`, which puts the art back at the origin with scale 1.
 */
#include "game/gameObjects/GameObject.h"

#include "game/cells/GameCell.h"
#include "game/gameObjects/GameTopObjectDisplayCase.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/Random.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

namespace {

// Seconds and pixels of the small reactions
constexpr double HOP_UP_TIME = 7 / 60.0;
constexpr double HOP_DOWN_TIME = 5 / 60.0;
constexpr int MIN_HOP = 5;
constexpr int MAX_HOP = 7;

// Compared with a squared distance, so no root has to be taken.
constexpr double PUSH_REACH_QUAD = 7;
constexpr double PUSH_STRENGTH = 0.07;
constexpr double PUSH_DELAY = 0.15;
constexpr double PUSH_TIME = 0.2;

// The first piece gets id 1, and each one built after it takes the next number.
const PerRun<int> idGenerator{[] { return 1; }};

}

GameObject::GameObject(int type) : type(type), id((*idGenerator)++) {}

void GameObject::free()
{
    SpriteUtils::removeFromParent(content.get());
    // With no art left, `onMoveDown`, `onBoom` and `playHint` return before they build a tween.
    content = nullptr;
    downTween.stop();
    removeFromParent();
    dispose();
}

bool GameObject::canBeShaked(const GameCell& cell) const
{
    return cell.getObject() && !cell.getTopObject();
}

// Without a cell only the piece's own flag counts, as there is nothing to look for on top.
bool GameObject::isMovable(const GameCell* cell) const
{
    return movable && (!cell || !cell->getTopObject());
}

// A display case on top doesn't hold a piece back on a belt, though it does in `isMovable`.
bool GameObject::isMovableForBelt(const GameCell& cell) const
{
    return movable && (!cell.getTopObject() || dynamic_cast<GameTopObjectDisplayCase*>(cell.getTopObject()));
}

bool GameObject::isSelectable(const GameCell& cell) const
{
    return selectable && !cell.getTopObject();
}

void GameObject::redraw()
{
    // The old clip has to leave before the pointer is replaced, or it would stay on display with
    // nothing here to remove it.
    SpriteUtils::removeFromParent(content.get());
    content = getContent();
    if (content)
        addChildAt(content, 0);
}

void GameObject::setContentClip(Ref<Clip> clip)
{
    SpriteUtils::removeFromParent(content.get());
    content = std::move(clip);
    if (content)
        addChild(content);
}

void GameObject::resetContent()
{
    if (!content)
        return;
    content->moveTo({});
    content->setScale(1);
}

void GameObject::onMoveDown()
{
    // Stopped before the reset, since a hop still running would go on writing `y` afterwards.
    downTween.stop();
    resetContent();
    if (!content)
        return;
    Timeline hop;
    hop.append(tween(content, HOP_UP_TIME).y(-Random::general().whole(MIN_HOP, MAX_HOP)));
    hop.append(tween(content, HOP_DOWN_TIME).y(0));
    startIn(downTween, hop.onComplete(Callback(this, &GameObject::resetContent)));
}

void GameObject::onBoom(const Position& epicenter)
{
    // A blast during a push is ignored, so `rest` isn't read from art which that push has
    // displaced.
    if (boomTween.isRunning() || !content || !position)
        return;
    const double distanceQuad = Position::getGameDistanceQuad(epicenter, *position);
    if (distanceQuad > PUSH_REACH_QUAD)
        return;
    const Point rest = {content->x(), content->y()};
    const Point away = position->getXY() - epicenter.getXY();
    // The push fades with distance: a squared distance of 4 moves the art by (7 - 4) * 0.07 = 0.21
    // of the vector from the epicenter, and 7 by nothing.
    const Point target = rest + away * ((PUSH_REACH_QUAD - distanceQuad) * PUSH_STRENGTH);
    Timeline push;
    push.delay(PUSH_DELAY);
    push.append(tween(content, PUSH_TIME).x(target.x).y(target.y));
    push.append(tween(content, PUSH_TIME).x(rest.x).y(rest.y).ease(backOut()));
    startIn(boomTween, push.onComplete(Callback(this, &GameObject::resetContent)));
}

void GameObject::playHint()
{
    hintTimeline.stop();
    resetContent();
    if (!content)
        return;
    Timeline squash;
    squash.append(tween(content, 0.1).scaleX(1.3).scaleY(0.7).y(10));
    squash.append(tween(content, 0.2).scaleX(0.7).scaleY(1.3).y(-25));
    squash.append(tween(content, 0.2).scaleX(1.3).scaleY(0.7).y(10));
    squash.append(tween(content, 0.1).scaleX(1).scaleY(1).y(0));
    startIn(hintTimeline, squash.onComplete(Callback(this, &GameObject::resetContent)));
}

std::string GameObject::toString() const
{
    return getIdToString() + ", type=" + std::to_string(type) + ", state=" + std::to_string(state) +
           " | position=" + (position ? position->toString() : "null");
}

// 42 gives {4, 2}, and 3 with a length of 2 gives {3, 0}. Longer numbers aren't cut. The value
// must not be negative, as each character is read as a digit.
std::vector<int> GameObject::getColorsFromStr(int value, size_t needLength)
{
    std::vector<int> digits;
    for (char digit : std::to_string(value))
        digits.push_back(digit - '0');
    if (digits.size() < needLength)
        digits.resize(needLength);
    return digits;
}

}
