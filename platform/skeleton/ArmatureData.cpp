/*
 * Computes what the slots of an armature show at a given moment. `poseAt` joins the rest values
 * with the tracks of a label, carries place, alpha and visibility from parents to children, and
 * reduces the result to one entry per slot. `keptPoseAt` puts a cache in front of it that lives in
 * the label and is therefore shared by the armatures of the same data.
 */
#include "platform/skeleton/ArmatureData.h"

#include <algorithm>
#include <cmath>

namespace quenbrook {

namespace {

// Where a bone stands in the armature, with what it passes on to the bones below.
struct BonePose {
    Matrix place;
    double alpha;
    bool shown;
};

// Scales first, then turns, then moves. A quarter turn with scale (2, 1) gives about {0, 2, -1,
// 0}, so the x axis points along +y at double length.
Matrix placed(Point place, double turn, Point scale)
{
    double cosine = std::cos(turn), sine = std::sin(turn);
    return {scale.x * cosine, scale.x * sine, -scale.y * sine, scale.y * cosine, place.x, place.y};
}

BonePose poseOf(const BoneData& bone, const BoneMotion& motion, double time)
{
    // The fallback of each track is neutral for how it is combined: 0 where it is added, 1 where
    // it multiplies, the rest value where it replaces.
    Point move = motion.move.at(time, {0, 0});
    Point scale = motion.scale.at(time, {1, 1});
    return {placed(bone.place + move, bone.turn + motion.turn.at(time, {0, 0}).x,
                   {bone.scale.x * scale.x, bone.scale.y * scale.y}),
            motion.alpha.at(time, {bone.alpha, 0}).x,
            motion.shown.at(time, {bone.shown ? 1.0 : 0.0, 0}).x > 0};
}

SlotPose poseOf(const SlotData& slot, const BonePose& bone, double picture)
{
    // Alpha is clamped here and not on the bones, so 1.5 on a parent and 0.5 on a child still give
    // 0.75. A number outside the list shows nothing.
    bool shows = bone.shown && picture >= 0 && picture < static_cast<double>(slot.pictures.size());
    return {bone.place, shows ? std::clamp(bone.alpha, 0.0, 1.0) : 0,
            shows ? static_cast<int>(picture) : SlotPose::NOTHING};
}

}

const LabelData* ArmatureData::findLabel(std::string_view wanted) const
{
    auto found = std::ranges::find(labels, wanted, &LabelData::name);
    return found == labels.end() ? nullptr : &*found;
}

Pose ArmatureData::poseAt(const LabelData* label, double time) const
{
    static const BoneMotion rest;
    std::vector<BonePose> bonePoses;
    bonePoses.reserve(bones.size());
    for (size_t i = 0; i < bones.size(); ++i) {
        BonePose pose = poseOf(bones[i], label ? label->bones[i] : rest, time);
        // Parents come first in the list, so the parent's entry already includes its own
        // ancestors.
        if (bones[i].parent >= 0) {
            const BonePose& parent = bonePoses[bones[i].parent];
            pose = {pose.place.then(parent.place), pose.alpha * parent.alpha, pose.shown && parent.shown};
        }
        bonePoses.push_back(pose);
    }

    Pose result;
    result.reserve(slots.size());
    for (size_t i = 0; i < slots.size(); ++i) {
        double picture = slots[i].picture;
        if (label)
            picture = label->pictures[i].at(time, {picture, 0}).x;
        result.push_back(poseOf(slots[i], bonePoses[slots[i].bone], picture));
    }
    return result;
}

// At 10 poses a second, 0.37 s is step 3 and looks as it did at 0.3 s. The reference points into
// the cache, which a later call may resize or clear, so whoever needs the pose longer copies the
// pointer.
const std::shared_ptr<const Pose>& ArmatureData::keptPoseAt(const LabelData& label, double time,
                                                            double perSecond) const
{
    KeptPoses& kept = label.kept;
    // A label keeps poses for one rate at a time. Armatures still hold the pose they show through
    // their own pointer.
    if (kept.perSecond != perSecond)
        kept = {perSecond, {}, nullptr};
    // A moment that was meant to be reached may be short of it by a rounding error.
    auto step = static_cast<size_t>(std::min(time, label.seconds) * perSecond + 1e-6);
    if (kept.poses.size() <= step)
        kept.poses.resize(step + 1);

    bool atEnd = time >= label.seconds;
    std::shared_ptr<const Pose>& pose = atEnd ? kept.last : kept.poses[step];
    if (!pose) {
        pose = std::make_shared<const Pose>(poseAt(&label, atEnd ? label.seconds : step / perSecond));
        // The end is compared with the last regular step, the others with the step before. An
        // equal neighbour is shared, which lets `showPose` skip it.
        const std::shared_ptr<const Pose>& before = kept.poses[atEnd || step == 0 ? step : step - 1];
        if (before && *before == *pose)
            pose = before;
    }
    return pose;
}

}
