#pragma once

#include "platform/base/Disposable.h"

#include <string>

namespace quenbrook {

class Armature;
class Clip;
class ClipAnim;
class DisplayObject;
class Slot;

// Another armature inside a slot. It plays whenever the host shows the slot and starts over after each pass.
class ClipAnimInternal : public Disposable {
public:
    // `boneName` is "anim_", the armature's name, ":" and a label.
    ClipAnimInternal(Ref<Armature> host, Slot& slot, const std::string& boneName);

    void stop();
    const std::string& getName() const { return name; }

    void dispose() override;

protected:
    void onMade() override;

private:
    void onFrame();

    // Keeps the slot.
    Ref<Armature> host;
    Slot& slot;
    std::string name;
    std::string animName;
    Ref<ClipAnim> anim;
    Ref<Clip> wrapper;
    Ref<DisplayObject> placeholder;
};

}
