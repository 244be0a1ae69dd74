#pragma once

#include "art/tool/Atlas.h"
#include "art/tool/Drawing.h"
#include "art/tool/Motion.h"
#include "platform/base/Value.h"

namespace quenbrook::art {

// The animated pictures of one folder as one set of skeletal data with its sheet.
class SkeletalSet {
public:
    // Pixels around each picture that belong to it.
    static constexpr int CLEAR_EDGE = 1;

    SkeletalSet(std::filesystem::path folder, double pixels);

    void read();
    // See platform/skeleton/DataKeys.h.
    Value data() const;
    Atlas& atlas() { return pictures; }

private:
    struct Bone {
        std::string name;
        Value record;
        // Names of its pictures, by number.
        std::vector<std::string> pictures;
        int slot = -1;
    };
    struct Armature {
        const Drawing& drawing;
        std::vector<Bone> bones;
        Value slots = Value::list();
    };

    void readArmature(const std::filesystem::path& file);
    void readBone(Armature& armature, pugi::xml_node element, int parent, Point parentPivot,
                  const Style& style);
    void addPictures(Armature& armature, Bone& bone, const std::vector<pugi::xml_node>& shapes, Point pivot,
                     const Style& style);
    Value readLabel(const Armature& armature, const MotionLabel& label) const;

    std::filesystem::path folder;
    std::string name;
    double pixels;
    Value armatures = Value::list();
    Atlas pictures;
};

}
