/*
 * Keeps an ordered list of owned children, each with a plain pointer back to its container. Every
 * change of the list ends in markRestacked, which drops the kept box and reports a new picture.
 * Joining and leaving tell the branch while its stage can be reached: after the link is made, and
 * before it is cut. As listeners may change the tree at those moments, the code looks again at
 * parent, index and disposal afterwards.
 */
#include "platform/display/DisplayObjectContainer.h"

#include "platform/base/Run.h"
#include "platform/display/Painter.h"

#include <algorithm>

namespace quenbrook {

DisplayObjectContainer::~DisplayObjectContainer()
{
    // Children that are referenced elsewhere live on and must not point to a container that is
    // gone.
    for (const Ref<DisplayObject>& child : children)
        child->holder = nullptr;
}

void DisplayObjectContainer::dispose()
{
    Ref<DisplayObject> keep(this);
    // Leaving comes before the children are removed, so that the whole branch hears it from its
    // old place.
    removeFromParent();
    removeChildren(true);
    DisplayObject::dispose();
    // What listeners added meanwhile; now nothing can be added any more.
    removeChildren(true);
}

void DisplayObjectContainer::insertChild(DisplayObject* child, int index)
{
    if (!child || isDisposed() || child->isDisposed())
        return;
    if (child->holder == this)
        return setChildIndex(*child, index);
    // isIn is true for the container itself too, so this refuses both self and ancestors; a ring
    // of parents would make every climb to the top endless.
    if (isIn(*child))
        return logLine("\"" + child->name() + "\" can't be added to itself");

    // The old parent may hold the last reference, which goes when the child leaves it.
    Ref<DisplayObject> keep(child);
    child->removeFromParent();
    // Listeners that heard it leave may have decided otherwise.
    if (child->holder || child->isDisposed() || isDisposed())
        return;
    // Clamped only now, because the removal and its listeners may have changed the count: among 3
    // children, index 9 becomes 3 and -2 becomes 0.
    children.insert(children.begin() + std::clamp(index, 0, numChildren()), keep);
    child->holder = this;
    markRestacked();
    if (stage())
        child->tellAdded();
}

void DisplayObjectContainer::removeChild(DisplayObject* child, bool dispose)
{
    if (child && child->holder == this)
        removeChildAt(getChildIndex(child), dispose);
}

Ref<DisplayObject> DisplayObjectContainer::removeChildAt(int index, bool dispose)
{
    Ref<DisplayObject> child(getChildAt(index));
    if (!child)
        return nullptr;
    if (stage())
        child->tellRemoved();
    // Listeners may have moved it.
    if (child->holder == this) {
        // A listener may have shifted the siblings: if the child at 0 went meanwhile, the one
        // asked for at 2 now stands at 1.
        if (getChildAt(index) != child.get())
            index = getChildIndex(child.get());
        children.erase(children.begin() + index);
        child->holder = nullptr;
        markRestacked();
    }
    if (dispose)
        child->dispose();
    return child;
}

void DisplayObjectContainer::removeChildren(bool dispose)
{
    // The number of rounds is fixed at the start, so a listener that keeps adding children can't
    // hold the loop forever. Rounds left over when the list is already empty ask for index -1 and
    // do nothing.
    for (int left = numChildren(); left > 0; --left)
        removeChildAt(numChildren() - 1, dispose);
}

DisplayObject* DisplayObjectContainer::getChildAt(int index) const
{
    return index >= 0 && index < numChildren() ? children[static_cast<size_t>(index)].get() : nullptr;
}

DisplayObject* DisplayObjectContainer::getChildByName(std::string_view name) const
{
    for (const Ref<DisplayObject>& child : children)
        if (child->name() == name)
            return child.get();
    return nullptr;
}

int DisplayObjectContainer::getChildIndex(const DisplayObject* child) const
{
    auto found = std::find(children.begin(), children.end(), static_cast<const void*>(child));
    return found == children.end() ? -1 : static_cast<int>(found - children.begin());
}

void DisplayObjectContainer::setChildIndex(DisplayObject& child, int index)
{
    if (child.holder != this)
        return;
    auto from = children.begin() + getChildIndex(&child);
    auto to = children.begin() + std::clamp(index, 0, numChildren() - 1);
    // Moving A to 2 in A B C D rotates the first three into B C A D; moving D to 1 rotates the
    // last three into A D B C.
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    markRestacked();
}

void DisplayObjectContainer::swapChildren(DisplayObject& first, DisplayObject& second)
{
    if (first.holder != this || second.holder != this)
        return;
    std::swap(children[static_cast<size_t>(getChildIndex(&first))],
              children[static_cast<size_t>(getChildIndex(&second))]);
    markRestacked();
}

void DisplayObjectContainer::markRestacked()
{
    box.reset();
    markChanged();
}

Rectangle DisplayObjectContainer::getBounds(const DisplayObject* space) const
{
    Matrix place = getTransformationMatrix(space);
    // The box of a turned box would be too large.
    if (place.b != 0 || place.c != 0)
        return unitedBounds(space);
    if (!box)
        box = unitedBounds(this);
    return place.apply(*box);
}

Rectangle DisplayObjectContainer::unitedBounds(const DisplayObject* space) const
{
    isMeasured = true;
    std::optional<Rectangle> sum;
    for (const Ref<DisplayObject>& child : children) {
        Rectangle part = child->getBounds(space);
        // Marks children that answered without coming through this method as well. markChanged
        // climbs only as far as the marks reach, and a gap would leave an outdated box standing
        // above.
        child->isMeasured = true;
        // A part without any extent is left out, else an empty container at x 500 would stretch a
        // box that ends at 100. A line with only a width or a height counts.
        if (part.width > 0 || part.height > 0)
            sum = sum ? sum->united(part) : part;
    }
    return sum ? *sum : DisplayObject::getBounds(space);
}

DisplayObject* DisplayObjectContainer::hitTest(Point localPoint)
{
    if (!mayBeHit(localPoint))
        return nullptr;
    for (int i = numChildren() - 1; i >= 0; --i) {
        DisplayObject& child = *children[static_cast<size_t>(i)];
        const Matrix& place = child.transformationMatrix();
        // A child scaled to nothing has no way back from the parent's space, so no point can lie
        // in it.
        if (!place.isInvertible())
            continue;
        if (DisplayObject* hit = child.hitTest(place.inverted().apply(localPoint)))
            return hit;
    }
    return nullptr;
}

void DisplayObjectContainer::render(Painter& painter)
{
    for (size_t i = 0; i < children.size(); ++i)
        painter.draw(*children[i]);
}

void DisplayObjectContainer::collect(Objects& all)
{
    all.push_back(Ref<DisplayObject>(this));
    for (const Ref<DisplayObject>& child : children)
        child->collect(all);
}

}
