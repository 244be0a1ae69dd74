// Bones and slots of animation clips, and what the names of bones ask for.

#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipAnimInternal.h"
#include "customDisplayObjects/ClipParticle.h"
#include "platform/display/Image.h"
#include "platform/skeleton/Armature.h"

namespace quenbrook {

namespace {

constexpr int WHITE = 0xFFFFFF;

Slot* firstSlot(const Bone* bone)
{
    return bone && !bone->slots.empty() ? bone->slots.front() : nullptr;
}

DisplayObject* firstDisplay(const Bone* bone)
{
    Slot* slot = firstSlot(bone);
    return slot ? slot->display() : nullptr;
}

void replace(Slot& slot, Ref<DisplayObject> display, bool destroyOldDisplay)
{
    Ref<DisplayObject> old(slot.display());
    slot.setDisplay(std::move(display));
    if (old && destroyOldDisplay && old != slot.display())
        old->dispose();
}

int colorOf(const Slot& slot)
{
    auto part = [](double multiplier) { return static_cast<int>(multiplier * 255); };
    return part(slot.red()) << 16 | part(slot.green()) << 8 | part(slot.blue());
}

// Slots inside a coloured one take its colour.
void tint(Armature& armature, int inherited)
{
    for (const Slot& slot : armature.slots()) {
        int color = inherited == WHITE ? colorOf(slot) : inherited;
        for (const SlotPicture& picture : slot.displayList()) {
            if (picture.armature)
                tint(*picture.armature, color);
            else if (color == WHITE)
                break;
            else if (auto* image = dynamic_cast<Quad*>(picture.display.get()))
                image->setColor(color);
        }
    }
}

}

const Bone* ClipAnim::getBone(std::string_view name) const
{
    return armature->getBone(name);
}

std::vector<const Bone*> ClipAnim::getBonesByName(std::string_view name) const
{
    std::vector<const Bone*> found;
    for (const Bone& bone : armature->bones())
        if (bone.name.starts_with(name))
            found.push_back(&bone);
    return found;
}

DisplayObject* ClipAnim::getBoneContent(std::string_view name) const
{
    return firstDisplay(getBone(name));
}

std::vector<DisplayObject*> ClipAnim::getBoneContentsByName(std::string_view name) const
{
    std::vector<DisplayObject*> found;
    for (const Bone* bone : getBonesByName(name))
        for (const Slot* slot : bone->slots)
            if (DisplayObject* display = slot->display())
                found.push_back(display);
    return found;
}

void ClipAnim::setVisibleByName(std::string_view name, bool visible)
{
    for (DisplayObject* display : getBoneContentsByName(name))
        display->setVisible(visible);
}

DisplayObject* ClipAnim::getSlotContent(std::string_view name) const
{
    const Slot* slot = armature->getSlot(name);
    return slot ? slot->display() : nullptr;
}

void ClipAnim::replaceSlot(std::string_view slotName, Ref<DisplayObject> clip)
{
    if (Slot* slot = armature->getSlot(slotName))
        replace(*slot, std::move(clip), true);
}

void ClipAnim::replaceBone(std::string_view boneName, Ref<DisplayObject> clip, bool destroyOldDisplay)
{
    Slot* slot = firstSlot(getBone(boneName));
    if (slot && slot->display())
        replace(*slot, std::move(clip), destroyOldDisplay);
}

void ClipAnim::checkParticles()
{
    disposeParticles();
    for (const Bone* bone : getBonesByName("particle_"))
        if (dynamic_cast<Image*>(firstDisplay(bone)))
            particles.push_back(make<ClipParticle>(armature, *firstSlot(bone), bone->name));
    for (const Bone* bone : getBonesByName("anim_"))
        if (Slot* slot = firstSlot(bone))
            anims.push_back(make<ClipAnimInternal>(armature, *slot, bone->name));
}

void ClipAnim::disposeParticles()
{
    for (const Ref<ClipParticle>& particle : std::exchange(particles, {}))
        particle->dispose();
    for (const Ref<ClipAnimInternal>& anim : std::exchange(anims, {}))
        anim->dispose();
}

void ClipAnim::resetBlendModes()
{
    if (!*RESET_BLEND_MODE)
        return;
    for (DisplayObject* display : getBoneContentsByName(""))
        display->setBlendMode(BlendMode::Normal);
}

void ClipAnim::checkBlendModes()
{
    if (!*CHECK_BLEND_MODE)
        return;
    for (auto [prefix, mode] : {std::pair("a_", BlendMode::Add), std::pair("m_", BlendMode::Multiply)})
        for (const Bone* bone : getBonesByName(prefix))
            if (DisplayObject* display = firstDisplay(bone))
                display->setBlendMode(mode);
}

void ClipAnim::checkColors()
{
    tint(*armature, WHITE);
}

}
