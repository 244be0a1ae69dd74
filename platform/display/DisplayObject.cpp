/*
 * Covers what an object shares with others: its mask, its ancestors and the events that run
 * between them. The mask link has two ends, an owning reference in the masked object and a plain
 * pointer back, and setMask, dispose and the destructor keep both in step. Events go to lists of
 * references gathered beforehand, so that listeners may rebuild the tree meanwhile.
 */
#include "platform/display/DisplayObject.h"

#include "platform/base/Run.h"
#include "platform/display/DisplayObjectContainer.h"
#include "platform/display/Filter.h"
#include "platform/display/Stage.h"

#include <cmath>

namespace quenbrook {

DisplayObject::DisplayObject() = default;

DisplayObject::~DisplayObject()
{
    // The mask may outlive this object, and its plain pointer back would then dangle.
    if (cover)
        cover->masked = nullptr;
}

void DisplayObject::dispose()
{
    Ref<DisplayObject> keep(this);
    removeFromParent();
    EventDispatcher::dispose();
    effect = nullptr;
    // Its former mask goes on being none of the drawn objects: it would show as a plain rectangle.
    if (Ref<DisplayObject> former = std::exchange(cover, nullptr))
        former->masked = nullptr;
    if (masked)
        masked->setMask(nullptr);
}

void DisplayObject::setAlpha(double value)
{
    // Infinity must skip the clamp, which would turn it into 1; write then refuses it along with
    // NaN. A value of 1.7 is stored as 1.
    if (std::isfinite(value))
        value = std::clamp(value, 0.0, 1.0);
    if (write(opacity, value, "alpha"))
        markChanged();
}

void DisplayObject::setVisible(bool value)
{
    if (value == shown)
        return;
    shown = value;
    markChanged();
}

void DisplayObject::setBlendMode(BlendMode mode)
{
    blending = mode;
    markChanged();
}

void DisplayObject::setFilter(Ref<Filter> filter)
{
    if (isDisposed())
        return;
    effect = std::move(filter);
    markChanged();
}

void DisplayObject::setMask(Ref<DisplayObject> mask)
{
    if (mask == cover || isDisposed())
        return;
    // The former owner lets go first, because its own setMask clears isMask; done after the lines
    // below, that would undo them.
    if (mask && mask->masked)
        mask->masked->setMask(nullptr);
    if (mask) {
        mask->masked = this;
        mask->isMask = true;
    }
    if (Ref<DisplayObject> former = std::exchange(cover, std::move(mask))) {
        former->masked = nullptr;
        former->isMask = false;
    }
    markChanged();
}

DisplayObject& DisplayObject::base() const
{
    const DisplayObject* object = this;
    while (object->holder)
        object = object->holder;
    return const_cast<DisplayObject&>(*object);
}

bool DisplayObject::isIn(const DisplayObject& other) const
{
    const DisplayObject* object = this;
    while (object && object != &other)
        object = object->holder;
    return object != nullptr;
}

void DisplayObject::removeFromParent(bool dispose)
{
    Ref<DisplayObject> keep(this);
    if (holder)
        holder->removeChild(this);
    if (dispose)
        this->dispose();
}

DisplayObject* DisplayObject::hitTest(Point localPoint)
{
    return mayBeHit(localPoint) && getBounds(this).contains(localPoint) ? this : nullptr;
}

bool DisplayObject::mayBeHit(Point localPoint) const
{
    if (!takesTouches || isMask || !visible())
        return false;
    if (!cover)
        return true;
    // The matrix leads from the mask's space to this one, so its inverse brings the point to the
    // mask. The mask's box decides, not its shape, and a mask scaled to nothing lets no point
    // through.
    Matrix place = cover->holder ? cover->getTransformationMatrix(this) : cover->transformationMatrix();
    return place.isInvertible() && cover->getBounds(cover.get()).contains(place.inverted().apply(localPoint));
}

void DisplayObject::dispatchEvent(Event& event)
{
    event.target = this;
    if (!event.bubbles || !holder)
        return callListeners(event);
    Objects way;
    for (DisplayObject* object = this; object; object = object->holder)
        way.push_back(Ref(object));
    for (const Ref<DisplayObject>& object : way) {
        object->callListeners(event);
        if (event.isStopped())
            break;
    }
}

void DisplayObject::broadcastEventWith(std::string_view type, const std::any& data)
{
    Objects all;
    collect(all);
    for (const Ref<DisplayObject>& object : all)
        object->dispatchEventWith(type, data);
}

void DisplayObject::tellAdded()
{
    Objects all;
    collect(all);
    // Asked anew for each object, since an earlier listener may have taken it off the stage. The
    // flag is set before the event goes out, so that a nested call doesn't tell it twice.
    for (const Ref<DisplayObject>& object : all)
        if (!object->knowsStage && object->stage()) {
            object->knowsStage = true;
            object->dispatchEventWith(ADDED_TO_STAGE);
        }
}

void DisplayObject::tellRemoved()
{
    Objects all;
    collect(all);
    // Remembers the parent that is being left. Once a listener moves this object elsewhere, the
    // rest of the list hears nothing more from this call; an object taken out of the branch is
    // skipped alone.
    const DisplayObjectContainer* left = holder;
    for (const Ref<DisplayObject>& object : all)
        if (object->knowsStage && holder == left && object->isIn(*this)) {
            object->knowsStage = false;
            object->dispatchEventWith(REMOVED_FROM_STAGE);
        }
}

}
