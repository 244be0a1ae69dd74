#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/skeleton/Track.h"

#include <memory>
#include <string>
#include <vector>

namespace quenbrook {

// What one slot shows at a moment.
struct SlotPose {
    // From the slot's point to the armature.
    Matrix place;
    double alpha = 0;
    // Number of the picture shown, or none.
    int picture = NOTHING;

    static constexpr int NOTHING = -1;

    bool operator==(const SlotPose&) const = default;
};
using Pose = std::vector<SlotPose>;

struct BoneData {
    std::string name;
    // Its number; parents come before their children.
    int parent = -1;
    // At rest, in the parent's units. The bone turns and scales about its own (0, 0).
    Point place;
    double turn = 0;
    Point scale{1, 1};
    double alpha = 1;
    bool shown = true;
};

// A picture of the atlas or another armature, with the point that lies on the slot's.
struct PictureData {
    std::string name;
    bool isArmature = false;
    Point pivot;
};

struct SlotData {
    std::string name;
    int bone = 0;
    BlendMode blendMode = BlendMode::Auto;
    // Red, green and blue, 0 to 1.
    double tint[3] = {1, 1, 1};
    std::vector<PictureData> pictures;
    // Number of the one shown at rest, or none.
    int picture = 0;
};

// How a bone moves during a label; an empty track leaves it at rest.
struct BoneMotion {
    // Added to the rest.
    Track move, turn;
    // Times the rest.
    Track scale;
    // In place of the rest.
    Track alpha, shown;
};

// Poses kept for all armatures of one data record. Neighbours that look the same are one pose.
struct KeptPoses {
    double perSecond = 0;
    std::vector<std::shared_ptr<const Pose>> poses;
    std::shared_ptr<const Pose> last;
};

struct LabelData {
    std::string name;
    double seconds = 0;
    // 0: endless
    int plays = 1;
    // By bone and by slot.
    std::vector<BoneMotion> bones;
    std::vector<Track> pictures;

    mutable KeptPoses kept;
};

// All that armatures of one name share. It lives as long as one of them, whatever became of its set.
class ArmatureData : public Counted {
public:
    std::string name;
    std::vector<BoneData> bones;
    // In drawing order, lowest first.
    std::vector<SlotData> slots;
    std::vector<LabelData> labels;

    const LabelData* findLabel(std::string_view name) const;

    // Without a label everything rests.
    Pose poseAt(const LabelData* label, double time) const;
    // As it stood at the last of so many moments a second. The end of the label is a moment of its own.
    const std::shared_ptr<const Pose>& keptPoseAt(const LabelData& label, double time,
                                                  double perSecond) const;
};

}
