#pragma once

#include "platform/display/Clock.h"
#include "platform/display/Sprite.h"
#include "platform/skeleton/Animation.h"
#include "platform/skeleton/Bone.h"
#include "platform/skeleton/Slot.h"

namespace quenbrook {

// A picture of moving parts. Its bones and slots live as long as it does.
class Armature : public Disposable, public Animatable {
public:
    // An armature without data has no bones and no labels.
    explicit Armature(Ref<ArmatureData> data = nullptr, std::vector<std::vector<SlotPicture>> pictures = {});

    const std::string& name() const { return data->name; }
    // Sends the events of `Animation`. Children added by code stay above the slots.
    Sprite& display() const { return *container; }
    Animation& animation() { return player; }

    const std::vector<Bone>& bones() const { return boneList; }
    // Lowest first.
    std::vector<Slot>& slots() { return slotList; }
    const Bone* getBone(std::string_view name) const;
    Slot* getSlot(std::string_view name);

    // So many poses a second are kept and shared with all armatures of the same data; 0 for none, then
    // every moment has a pose of its own.
    double cacheFrameRate() const { return posesPerSecond; }
    void setCacheFrameRate(double value);

    void advanceTime(double seconds) override;

    void dispose() override;

protected:
    void onMade() override;

private:
    friend class Animation;
    friend class AnimationState;
    friend class Slot;

    void showPose(const LabelData* label, double time);
    int childIndexOf(const Slot& slot) const;

    Ref<ArmatureData> data;
    // Only until it is made.
    std::vector<std::vector<SlotPicture>> pictures;
    Ref<Sprite> container;
    std::vector<Bone> boneList;
    std::vector<Slot> slotList;
    // Advanced with this one, whether they show or not.
    std::vector<Ref<Armature>> nested;
    Animation player{*this};
    std::shared_ptr<const Pose> pose;
    double posesPerSecond = 0;
};

}
