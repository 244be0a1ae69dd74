#pragma once

#include "platform/skeleton/ArmatureData.h"

namespace quenbrook {

class Armature;

// What a slot can show of the art: a picture or another armature. It is empty when the art is missing.
struct SlotPicture {
    Ref<DisplayObject> display;
    Ref<Armature> armature;
};

// A place on a bone that shows one thing. It writes the whole matrix and the alpha of what it shows, and
// nothing else: visible, touchable, filter, mask, name and tint are the game's.
class Slot {
public:
    Slot(Armature& armature, const SlotData& data, std::vector<SlotPicture> pictures);

    const std::string& name() const { return data.name; }

    // A display set by code stays over all labels, also while key frames hide it, and has its (0, 0) on
    // the slot's point. Without one this is the art's picture, none while nothing shows.
    DisplayObject* display() const;
    // None empties the slot.
    void setDisplay(Ref<DisplayObject> display);
    // The art's own.
    const std::vector<SlotPicture>& displayList() const { return pictures; }

    // Multipliers of the colour, 0 to 1.
    double red() const { return data.tint[0]; }
    double green() const { return data.tint[1]; }
    double blue() const { return data.tint[2]; }

    // In the armature; the rotation in radians.
    double x() const { return pose.place.tx; }
    double y() const { return pose.place.ty; }
    double scaleX() const;
    double scaleY() const;
    double rotation() const;

private:
    friend class Armature;

    void take(const SlotPose& next);
    void update();
    bool isInPlace() const;
    void dispose();

    Armature& armature;
    const SlotData& data;
    std::vector<SlotPicture> pictures;
    SlotPose pose;
    bool isReplaced = false;
    Ref<DisplayObject> replacement;
    // What was put into the armature's container last.
    Ref<DisplayObject> shown;
};

}
