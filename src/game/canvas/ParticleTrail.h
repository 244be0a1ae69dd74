#pragma once

#include "platform/display/DisplayObjectContainer.h"
#include "platform/particles/ParticleSystem.h"

#include <string>

namespace quenbrook {

// A bright head that leaves sparks on its way over the screen.
class ParticleTrail {
public:
    ParticleTrail(DisplayObjectContainer& screen, Ref<DisplayObject> head, const std::string& particle,
                  const std::string& texture, Point from);

    void moveTo(Point point) const;
    // The last sparks fade out over so many seconds, then all is removed.
    void end(double seconds) const;

private:
    Ref<DisplayObject> head;
    Ref<ParticleSystem> emitter;
};

}
