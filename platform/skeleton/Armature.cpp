/*
 * Turns armature data into bones and slots and then moves them by whole poses. `onMade` hands the
 * pictures over to the slots, hangs the slots on their bones and shows the rest pose. Later,
 * `showPose` asks the data for a pose, kept or fresh, and gives it to the slots one by one. The
 * member `pose` tells it whether there is anything to do and whether a newer pose has overtaken
 * the one being handed out.
 */
#include "platform/skeleton/Armature.h"

#include <algorithm>

namespace quenbrook {

Armature::Armature(Ref<ArmatureData> data, std::vector<std::vector<SlotPicture>> pictures)
    : data(data ? std::move(data) : make<ArmatureData>()), pictures(std::move(pictures))
{
}

void Armature::onMade()
{
    container = make<Sprite>();
    slotList.reserve(data->slots.size());
    for (size_t i = 0; i < data->slots.size(); ++i) {
        // Nested armatures are noted before the pictures are moved into the slot below.
        for (const SlotPicture& picture : pictures[i])
            if (picture.armature)
                nested.push_back(picture.armature);
        slotList.emplace_back(*this, data->slots[i], std::move(pictures[i]));
    }
    pictures.clear();

    for (const BoneData& bone : data->bones)
        boneList.push_back({bone.name, {}});
    // Pointers are taken once the list is full, since growing it could move the slots.
    for (size_t i = 0; i < slotList.size(); ++i)
        boneList[data->slots[i].bone].slots.push_back(&slotList[i]);
    showPose(nullptr, 0);
}

const Bone* Armature::getBone(std::string_view name) const
{
    auto found = std::ranges::find(boneList, name, &Bone::name);
    return found == boneList.end() ? nullptr : &*found;
}

Slot* Armature::getSlot(std::string_view name)
{
    auto found = std::ranges::find(slotList, name, &Slot::name);
    return found == slotList.end() ? nullptr : &*found;
}

void Armature::setCacheFrameRate(double value)
{
    posesPerSecond = value;
    for (const Ref<Armature>& inner : nested)
        inner->setCacheFrameRate(value);
}

void Armature::advanceTime(double seconds)
{
    // Whoever listens may end this armature.
    Ref<Armature> keep(this);
    for (const Ref<Armature>& inner : nested)
        inner->advanceTime(seconds);
    if (!isDisposed())
        player.advance(seconds);
}

void Armature::showPose(const LabelData* label, double time)
{
    if (isDisposed())
        return;
    std::shared_ptr<const Pose> next;
    if (label && posesPerSecond > 0) {
        const std::shared_ptr<const Pose>& kept = data->keptPoseAt(*label, time, posesPerSecond);
        // Neighbouring moments that look alike share one pose, so comparing pointers is enough to
        // skip the slots.
        if (kept == pose)
            return;
        next = kept;
    } else {
        next = std::make_shared<const Pose>(data->poseAt(label, time));
    }

    // Set before the loop, so that a nested call shows as a different pointer below.
    pose = next;
    for (size_t i = 0; i < slotList.size(); ++i) {
        slotList[i].take((*next)[i]);
        // What came onto the stage may have started another label.
        if (pose != next)
            return;
    }
}

int Armature::childIndexOf(const Slot& slot) const
{
    // Empty slots do not count: if only slots 0 and 2 are in place below slot 3, it gets index 2.
    auto end = slotList.begin() + (&slot - slotList.data());
    return static_cast<int>(
        std::count_if(slotList.begin(), end, [](const Slot& below) { return below.isInPlace(); }));
}

void Armature::dispose()
{
    if (isDisposed())
        return;
    // Marked first, so that `showPose` and `setDisplay` do nothing from here on.
    Disposable::dispose();
    for (Slot& slot : slotList)
        slot.dispose();
    container->dispose();
}

}
