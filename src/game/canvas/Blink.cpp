/*
 * Puts a spark emitter on a piece and grows the piece, then undoes both. The emitter is a child
 * found by its name, so the piece itself tells whether it is blinking and no list is kept here.
 * Emitters come from a cache and go back to it once they have faded out.
 */
#include "game/canvas/Blink.h"

#include "game/gameObjects/GameObject.h"
#include "platform/display/AssetManager.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/tween/Tween.h"
#include "platform/tween/TweenEngine.h"
#include "resources/Resources.h"
#include "swfParser/Builders.h"
#include "utils/ObjectsCacher.h"

namespace quenbrook {

namespace {

// Both the name of the child and the key in the cache.
constexpr auto BLINK = "blink";
constexpr int MAX_IDLE = 8;

using Emitters = ObjectsCacher<ParticleSystem>;

Ref<ParticleSystem> newEmitter()
{
    Ref<ParticleSystem> emitter =
        $particle("particle_fp", Resources::getAssetManager().getTexture("hud_new/particles/dot.png"));
    emitter->setName(BLINK);
    emitter->start();
    return emitter;
}

// Undoes what unblinkObject left behind: an alpha of 0 and a stopped emitter.
void reuse(ParticleSystem& emitter)
{
    emitter.setAlpha(1);
    emitter.start();
}

const PerRun<Emitters> blinkCache{[] { return Emitters(newEmitter, reuse, {.oneType = MAX_IDLE}); }};

// The cast isn't checked, so no other kind of child may bear this name.
ParticleSystem* emitterOf(const GameObject& piece)
{
    return static_cast<ParticleSystem*>(piece.getChildByName(BLINK));
}

// The growth is a tween of the sparks, so that it ends with them and other tweens of the piece go on.
void grow(ParticleSystem& emitter)
{
    tween(emitter, 0.8)
        .property(
            "parentScale", [](ParticleSystem& sparks) { return sparks.parent()->scale(); },
            [](ParticleSystem& sparks, double value) { sparks.parent()->setScale(value); }, 1.2)
        .ease(elasticOut)
        .start();
}

}

void Blink::blinkObject(GameObject& piece)
{
    if (ParticleSystem* emitter = emitterOf(piece)) {
        // The sparks may still be fading out. Ending that tween keeps them from going back to the
        // cache while they are in use again.
        TweenEngine::current().stopAll(*emitter);
        reuse(*emitter);
    } else
        piece.addChild(blinkCache->popFromCacheOrCreate(BLINK));
    // One that still slides to its cell is there at once.
    TweenEngine::current().stopAll(piece);
    piece.moveTo(piece.getPosition()->getXY());
    grow(*emitterOf(piece));
}

void Blink::unblinkObject(GameObject& piece)
{
    ParticleSystem* emitter = emitterOf(piece);
    if (!emitter)
        return;
    // Ends the growth, which would otherwise work against the shrinking below.
    TweenEngine::current().stopAll(*emitter);
    emitter->stop();
    auto giveBack = [emitter] { blinkCache->tryPushToCache(BLINK, Ref(emitter), true); };
    tween(emitter, 0.3).alpha(0).ease(cubicInOut).onComplete(Callback(emitter, giveBack)).start();
    tween(piece, 0.5).scale(1).start();
}

}
