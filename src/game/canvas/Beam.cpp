/*
 * Plays an effect at one point, turns it towards another and stretches it until it reaches there.
 */
#include "game/canvas/Beam.h"

#include "customDisplayObjects/ClipAnimCached.h"
#include "game/canvas/EffectsContent.h"
#include "platform/base/Random.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"

#include <cmath>

namespace quenbrook {

namespace {

// Of the art at scale 1.
constexpr double LENGTH = 110;

}

void playBeam(EffectsContent& effects, const std::string& anim, Point from, Point to)
{
    ClipAnim* beam = effects.playAnimationOnPoint($animCache(anim, {}, "expl"), from);
    if (!beam)
        return;
    const Point way = to - from;
    beam->setRotation(std::atan2(way.y, way.x));
    beam->setScaleY(2);
    // A way of 220 ends at scale 2, since the art is 110 long. The random time, 0.1 to 0.5, keeps
    // beams shot together from moving alike.
    tween(beam, 0.1 + 0.4 * Random::general().next()).scaleX(0, way.length() / LENGTH).start();
}

}
