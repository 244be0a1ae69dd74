#include "customDisplayObjects/ClipParticle.h"

#include "otherutils/EventController.h"
#include "platform/base/Run.h"
#include "platform/display/Display.h"
#include "platform/display/Image.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/skeleton/Armature.h"
#include "swfParser/Builders.h"

#include <cmath>
#include <map>

namespace quenbrook {

namespace {

// Idle systems by configuration. It has no limit and is never emptied while the game runs.
PerRun<std::map<std::string, std::vector<Ref<ParticleSystem>>>> PARTICLES_CACHE;

std::string withoutNumber(const std::string& name)
{
    size_t end = name.find_last_not_of("0123456789");
    return end != std::string::npos && name[end] == '_' ? name.substr(0, end) : name;
}

}

ClipParticle::ClipParticle(Ref<Armature> host, Slot& slot, const std::string& boneName)
    : host(std::move(host)), slot(slot), name(withoutNumber(boneName))
{
}

void ClipParticle::onMade()
{
    auto& image = dynamic_cast<Image&>(*slot.display());
    Ref<Texture> texture(image.texture());
    std::vector<Ref<ParticleSystem>>& pool = (*PARTICLES_CACHE)[name];
    if (pool.empty()) {
        particleSystem = $particle(name, texture);
    } else {
        particleSystem = std::move(pool.back());
        pool.pop_back();
        particleSystem->setTexture(texture);
    }
    // It only carries the texture.
    image.setVisible(false);
    host->display().addChild(particleSystem);
    EventController::addEventListener(&Display::current().stage(), Stage::ENTER_FRAME,
                                      Callback(this, &ClipParticle::onFrame));
    onFrame();
}

void ClipParticle::onFrame()
{
    const DisplayObject* display = slot.display();
    if (display && display->alpha() > 0)
        particleSystem->start();
    else
        particleSystem->stop();
    particleSystem->setVisible(particleSystem->numParticles() > 0);

    double turn = slot.rotation();
    particleSystem->setScaleX(slot.scaleX());
    particleSystem->setScaleY(slot.scaleY());
    particleSystem->setRotation(turn);
    particleSystem->setEmitterX(slot.x() * std::cos(turn) + slot.y() * std::sin(turn));
    particleSystem->setEmitterY(slot.y() * std::cos(turn) - slot.x() * std::sin(turn));
}

void ClipParticle::dispose()
{
    if (isDisposed())
        return;
    Disposable::dispose();
    if (!particleSystem)
        return;
    particleSystem->stop();
    particleSystem->clear();
    particleSystem->removeFromParent();
    (*PARTICLES_CACHE)[name].push_back(std::exchange(particleSystem, nullptr));
}

}
