#pragma once

#include "platform/base/Promise.h"
#include "platform/display/DisplayObjectContainer.h"
#include "platform/particles/ParticleSystem.h"

#include <string>

namespace quenbrook {

class Bezye;

// A bright head that leaves sparks on its way over the screen.
class ParticleTrail {
public:
    ParticleTrail(DisplayObjectContainer& screen, Ref<DisplayObject> head, const std::string& particle,
                  const std::string& texture, Point from);

    void moveTo(Point point) const;
    // Along the way, within the screen.
    Promise<> fly(const Bezye& way, double seconds) const;
    // The last sparks fade out over so many seconds, then all is removed.
    void end(double seconds) const;

private:
    Ref<DisplayObject> head;
    Ref<ParticleSystem> emitter;
};

}
