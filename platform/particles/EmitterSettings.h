#pragma once

#include "platform/base/Geometry.h"
#include "platform/display/Painter.h"

namespace quenbrook {

class XmlElement;

// What an emitter sends out, from a description in the format of Particle Designer. Angles in degrees,
// clockwise; each `Spread` is a mean and how far a particle may lie from it on both sides.
struct EmitterSettings {
    struct Spread {
        double mean = 0;
        double variance = 0;
    };
    struct Color {
        Spread red;
        Spread green;
        Spread blue;
        Spread alpha;
    };
    enum class Type { Gravity, Radial };

    // Unknown settings are ignored, missing ones are 0.
    static EmitterSettings read(const XmlElement& description);

    int maxParticles = 0;
    Spread lifespan;
    // 0 and less is endless.
    double duration = -1;

    Point positionVariance;
    Spread angle;
    Spread speed;
    Point gravity;
    Spread radialAcceleration;
    Spread tangentialAcceleration;

    // Radial emitters lead their particles from the outer to the inner radius.
    Type type = Type::Gravity;
    Spread maxRadius;
    Spread minRadius;
    Spread rotatePerSecond;

    Color startColor;
    Color finishColor;
    Spread startSize;
    Spread finishSize;
    Spread startRotation;
    Spread finishRotation;

    BlendFunction blend{770, 771};

    // Seconds; no particle lives shorter.
    static constexpr double SHORTEST_LIFE = 0.01;

    // Particles a second.
    double rate() const
    {
        return lifespan.mean > 0 ? maxParticles / std::max(lifespan.mean, SHORTEST_LIFE) : 0;
    }
};

}
