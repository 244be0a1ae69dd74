/*
 * Applies the poses of an armature to the display object in one slot. `take` stores the pose, and
 * `update` swaps the object in the armature's container if needed and then writes matrix and
 * alpha. `setDisplay` ends in the same `update`, so a replacement follows the current pose at
 * once. Changing the container can lead back into this slot, so `update` checks its state again
 * after doing so.
 */
#include "platform/skeleton/Slot.h"

#include "platform/skeleton/Armature.h"

#include <cmath>

namespace quenbrook {

Slot::Slot(Armature& armature, const SlotData& data, std::vector<SlotPicture> pictures)
    : armature(armature), data(data), pictures(std::move(pictures))
{
}

DisplayObject* Slot::display() const
{
    if (isReplaced)
        return replacement.get();
    return pose.picture == SlotPose::NOTHING ? nullptr : pictures[pose.picture].display.get();
}

void Slot::setDisplay(Ref<DisplayObject> display)
{
    if (armature.isDisposed())
        return;
    // Stays set even for a null display, which is how the slot is emptied instead of returning to
    // the art.
    isReplaced = true;
    replacement = std::move(display);
    update();
}

double Slot::scaleX() const
{
    return std::hypot(pose.place.a, pose.place.b);
}

double Slot::scaleY() const
{
    // The determinant carries the sign of a mirrored slot: {2, 0, 0, -3} gives 2 and -6 / 2 = -3.
    // `scaleX` is never negative.
    double width = scaleX();
    return width > 0 ? pose.place.determinant() / width : std::hypot(pose.place.c, pose.place.d);
}

double Slot::rotation() const
{
    return std::atan2(pose.place.b, pose.place.a);
}

void Slot::take(const SlotPose& next)
{
    pose = next;
    update();
}

void Slot::update()
{
    Ref<DisplayObject> present(display());
    // A replacement leaves the container while key frames show nothing, but `display` still
    // returns it and it is still placed below.
    Ref<DisplayObject> visible = pose.picture == SlotPose::NOTHING ? nullptr : present;
    if (shown != visible) {
        // Recorded before the container changes, so that a nested call sees the new state; the
        // check before adding notices if such a call chose something else.
        Ref<DisplayObject> before = std::exchange(shown, visible);
        // Code may have moved the object elsewhere, and then it stays there.
        if (before && before->parent() == &armature.display())
            armature.display().removeChild(before.get());
        if (visible && shown == visible && !visible->isDisposed())
            armature.display().addChildAt(*visible, armature.childIndexOf(*this));
    }
    // What came onto the stage may have started another label, which placed all that it shows.
    if (!present || present != display())
        return;

    Matrix place = pose.place;
    if (!isReplaced) {
        Point pivot = data.pictures[pose.picture].pivot;
        // Moves the pivot to (0, 0) first: with a pivot of (10, 20), that point of the picture
        // lands on the slot's point.
        place = Matrix{1, 0, 0, 1, -pivot.x, -pivot.y}.then(place);
    }
    // Writing what stands there already would mark the screen as changed.
    if (present->transformationMatrix() != place)
        present->setTransformationMatrix(place);
    if (present->alpha() != pose.alpha)
        present->setAlpha(pose.alpha);
}

bool Slot::isInPlace() const
{
    return shown && shown->parent() == &armature.display();
}

void Slot::dispose()
{
    // Covers nested armatures that are not showing at the moment, too.
    for (SlotPicture& picture : pictures)
        if (picture.armature)
            picture.armature->dispose();
    // Elsewhere it belongs to someone else.
    if (replacement && !replacement->parent())
        replacement->dispose();
}

}
