#include "gui/components/ParticleTrail.h"

#include "platform/display/AssetManager.h"
#include "platform/tween/Play.h"
#include "resources/Resources.h"
#include "swfParser/Builders.h"
#include "utils/Bezye.h"

namespace quenbrook {

ParticleTrail::ParticleTrail(DisplayObjectContainer& screen, Ref<DisplayObject> head,
                             const std::string& particle, const std::string& texture, Point from)
    : head(std::move(head)), emitter($particle(particle, Resources::getAssetManager().getTexture(texture)))
{
    emitter->setTouchable(false);
    screen.addChild(emitter);
    if (this->head) {
        this->head->setTouchable(false);
        screen.addChild(this->head);
    }
    moveTo(from);
    emitter->start();
}

void ParticleTrail::moveTo(Point point) const
{
    if (head)
        head->moveTo(point);
    emitter->setEmitterX(point.x);
    emitter->setEmitterY(point.y);
}

Promise<> ParticleTrail::fly(const Bezye& way, double seconds) const
{
    auto onWay = [trail = *this, way](double part) { trail.moveTo(way.get(part)); };
    return play(emitter.get(), tween(seconds).onUpdate(Callback(emitter.get(), onWay)));
}

void ParticleTrail::end(double seconds) const
{
    emitter->stop();
    auto remove = [head = head, emitter = emitter.get()] {
        if (head)
            head->removeFromParent(true);
        emitter->removeFromParent(true);
    };
    tween(emitter, seconds).alpha(0).onComplete(Callback(emitter.get(), remove)).start();
}

}
