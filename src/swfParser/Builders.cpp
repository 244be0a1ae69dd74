/*
 * Builds art by name from the loaded resources. $displayObject is the path that $clip and $button
 * share: it swaps the name through SpriteCreator::replaced, fetches the record and lets
 * SpriteCreator build it, which calls back here for nested symbols and animations. $anim does the
 * same swap for armatures. Missing symbols and particles are reported and then thrown, while $anim
 * returns none or an empty clip, so its callers have to check.
 */
#include "swfParser/Builders.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "partsloader/SWF.h"
#include "platform/display/AssetManager.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/skeleton/ArmatureFactory.h"
#include "resources/MissingArt.h"
#include "resources/Resources.h"
#include "swfParser/SpriteCreator.h"

namespace quenbrook {

Ref<Clip> $clip(const std::string& className)
{
    Ref<DisplayObject> built = $displayObject(className);
    return Ref(dynamic_cast<Clip*>(built.get()));
}

Ref<ButtonClipOver> $button(const std::string& className)
{
    Ref<DisplayObject> built = $displayObject(className);
    if (auto* button = dynamic_cast<ButtonClipOver*>(built.get()))
        return Ref(button);
    throw std::runtime_error(className + " is no button");
}

Ref<DisplayObject> $displayObject(const std::string& className, const std::string& clipName)
{
    std::string name = SpriteCreator::replaced(className);
    Value record = $clipData(name);
    if (!record.isPresent()) {
        MissingArt::report(name + " not found!");
        throw std::runtime_error(name + " not found!");
    }
    Ref<DisplayObject> built = SpriteCreator::getDisplayObjectByData(record, clipName);
    // Runs after the build, so if the record itself points to another symbol, the name looked up
    // here is the one that stays.
    if (auto* clip = dynamic_cast<Clip*>(built.get()))
        clip->setSymbol(name);
    return built;
}

Value $clipData(const std::string& className)
{
    // The name is used as it stands; $displayObject replaces it before it asks.
    return Resources::getAssetManager().getObject(className);
}

Value $class(const std::string& className)
{
    auto found = SWF::$->find(className);
    return found == SWF::$->end() ? Value() : found->second;
}

Ref<ClipAnim> $anim(const std::string& className, ClipAnim::OnComplete onComplete,
                    const std::string& currentAnim, bool needCache)
{
    std::string name = SpriteCreator::replaced(className);
    try {
        Ref<Armature> armature = Resources::getFactory().buildArmature(name);
        if (!armature) {
            MissingArt::report("### anim " + name + " not found!");
            return nullptr;
        }
        if (needCache)
            armature->setCacheFrameRate(24);
        // onComplete is copied, not moved, because the handler below still needs it if this
        // throws.
        return make<ClipAnim>(armature, onComplete, currentAnim);
    } catch (const std::exception& error) {
        MissingArt::report("### anim " + name + " error " + error.what());
        // An armature that fails to build gives an empty clip, so the surrounding layout can still
        // be built.
        return make<ClipAnim>(make<Armature>(), onComplete, currentAnim);
    }
}

Ref<ClipAnimCached> $animCache(const std::string& className, ClipAnim::OnComplete onComplete,
                               const std::string& currentAnim, bool needCache)
{
    return ClipAnimCached::getFromCache(className, std::move(onComplete), currentAnim, needCache);
}

Ref<ClipAnim> $animNoCache(const std::string& className, double scale, const std::string& currentAnim,
                           ClipAnim::OnComplete onComplete)
{
    Ref<ClipAnim> clip = $anim(className, std::move(onComplete), currentAnim, false);
    // Catches just an armature that isn't there; a failed build comes back from $anim as an empty
    // clip and passes.
    if (!clip)
        throw std::runtime_error("### anim " + className + " not found!");
    clip->setScale(scale);
    return clip;
}

Ref<ArmatureData> $animData(const std::string& className)
{
    return Resources::getFactory().getArmatureData(className);
}

Ref<ParticleSystem> $particle(const std::string& particleName, Ref<Texture> texture)
{
    XmlElement configuration = Resources::getAssetManager().getXml(particleName);
    if (!configuration.exists()) {
        MissingArt::report("Particle \"" + particleName + "\" not found!");
        throw std::runtime_error("Particle \"" + particleName + "\" not found!");
    }
    return make<ParticleSystem>(EmitterSettings::read(configuration), std::move(texture));
}

}
