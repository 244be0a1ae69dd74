#pragma once

#include "customDisplayObjects/ClipAnim.h"
#include "platform/base/Value.h"

namespace quenbrook {

class ArmatureData;
class ButtonClipOver;
class ClipAnimCached;
class ParticleSystem;
class Texture;

// Art by name. Symbols and animations may be replaced by others: see `SpriteCreator::setChanged`.

// A missing symbol is an error; one that is no clip, such as a picture, gives none.
Ref<Clip> $clip(const std::string& className);
// A symbol that is no button is an error, too.
Ref<ButtonClipOver> $button(const std::string& className);
Ref<DisplayObject> $displayObject(const std::string& className, const std::string& clipName = {});
// The record itself, or none: tells whether there is such a symbol.
Value $clipData(const std::string& className);
// What the parts loader knows under the name, or none.
Value $class(const std::string& className);

// None when there is no such armature, except for `$animNoCache`, where this is an error. A missing label
// gives the armature's first one. With `needCache`, 24 poses a second are kept for all of its kind.
Ref<ClipAnim> $anim(const std::string& className, ClipAnim::OnComplete onComplete = {},
                    const std::string& currentAnim = ClipAnim::DEFAULT_ANIM, bool needCache = true);
// Goes back to a pool when it is disposed.
Ref<ClipAnimCached> $animCache(const std::string& className, ClipAnim::OnComplete onComplete = {},
                               const std::string& currentAnim = ClipAnim::DEFAULT_ANIM,
                               bool needCache = true);
Ref<ClipAnim> $animNoCache(const std::string& className, double scale = 1,
                           const std::string& currentAnim = ClipAnim::DEFAULT_ANIM,
                           ClipAnim::OnComplete onComplete = {});
// The armature's data, or none: tells whether there is such an animation.
Ref<ArmatureData> $animData(const std::string& className);

// Not emitting yet. A missing configuration is an error.
Ref<ParticleSystem> $particle(const std::string& particleName, Ref<Texture> texture);

}
