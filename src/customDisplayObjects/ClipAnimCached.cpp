#include "customDisplayObjects/ClipAnimCached.h"

#include "customDisplayObjects/ClipParticle.h"
#include "platform/display/Filter.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/skeleton/Armature.h"
#include "platform/skeleton/ArmatureFactory.h"
#include "platform/tween/TweenEngine.h"
#include "resources/MissingArt.h"
#include "resources/Resources.h"

namespace quenbrook {

namespace {

// By armature name. It has no limit and is never emptied while the game runs.
PerRun<std::map<std::string, std::vector<Ref<ClipAnimCached>>>> CACHE;

}

Ref<ClipAnimCached> ClipAnimCached::getFromCache(const std::string& className, OnComplete onComplete,
                                                 const std::string& currentAnim, bool needCache)
{
    std::vector<Ref<ClipAnimCached>>& pool = (*CACHE)[className];
    if (!pool.empty()) {
        Ref<ClipAnimCached> clip = std::move(pool.back());
        pool.pop_back();
        clip->isCached = false;
        clip->setOnComplete(std::move(onComplete));
        clip->playAnew(currentAnim);
        return clip;
    }
    Ref<Armature> armature = Resources::getFactory().buildArmature(className);
    if (!armature) {
        MissingArt::report(className + " not found!");
        return nullptr;
    }
    if (needCache)
        armature->setCacheFrameRate(24);
    return make<ClipAnimCached>(armature, std::move(onComplete), currentAnim);
}

void ClipAnimCached::dispose()
{
    if (std::exchange(isCached, true))
        return;
    Ref<ClipAnimCached> keep(this);
    (*CACHE)[getArmature()->name()].push_back(keep);
    getArmature()->animation().stop();
    setOnComplete({});
    TweenEngine::current().stopAll(*this);
    // What belonged to this life of the clip ends with it; its own listeners begin the next one.
    removeFromParent();
    endLinks();
    listenToStage();
    updateListeners();
    for (const Ref<ClipParticle>& particle : getParticles())
        particle->getParticleSystem()->clear();

    setVisible(true);
    setTouchable(true);
    setFilter(nullptr);
    setMask(nullptr);
    setBlendMode(BlendMode::Auto);
    setAlpha(1);
    setPivotX(0);
    setPivotY(0);
    setTransformationMatrix({});
}

}
