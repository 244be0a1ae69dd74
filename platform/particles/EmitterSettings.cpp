/*
 * Turns the XML description of an emitter into EmitterSettings. read() hands the description to a
 * SettingsReader, which indexes the child elements by lower-case name, and then asks that reader
 * for one setting after another. Points, spreads and colours are put together from single calls of
 * number(), so its rule for missing and non-finite values holds for them too. The particle limit
 * and the blend factors get further checks in read() itself.
 */
#include "platform/particles/EmitterSettings.h"

#include "platform/base/Text.h"
#include "platform/data/Xml.h"

#include <map>

namespace quenbrook {

namespace {

class SettingsReader {
public:
    // Tools disagree about the case of names: "particleLifeSpan", "particleLifespanVariance".
    explicit SettingsReader(const XmlElement& description)
    {
        // Names that differ in nothing but case share one entry, and the last such element wins.
        for (const XmlElement& element : description.children())
            elements[lower(element.name())] = element;
    }

    bool has(const std::string& name) const { return elements.contains(lower(name)); }

    double number(const std::string& name, const char* attribute = "value") const
    {
        auto found = elements.find(lower(name));
        double value = found == elements.end() ? 0 : found->second[attribute].toReal();
        // NaN and infinity become 0 like a missing element, so that they can't spread into the
        // particles' motion.
        return std::isfinite(value) ? value : 0;
    }

    Point point(const std::string& name) const { return {number(name, "x"), number(name, "y")}; }

    EmitterSettings::Spread spread(const std::string& name, const std::string& variance) const
    {
        return {number(name), number(variance)};
    }
    // "speed" goes with "speedVariance"; the form with two names serves settings whose variance is
    // named otherwise.
    EmitterSettings::Spread spread(const std::string& name) const { return spread(name, name + "Variance"); }

    EmitterSettings::Color color(const std::string& name) const
    {
        auto channel = [&](const char* attribute) {
            return EmitterSettings::Spread{number(name, attribute), number(name + "Variance", attribute)};
        };
        return {channel("red"), channel("green"), channel("blue"), channel("alpha")};
    }

private:
    std::map<std::string, XmlElement> elements;
};

}

EmitterSettings EmitterSettings::read(const XmlElement& description)
{
    SettingsReader reader(description);
    EmitterSettings settings;
    // Bounded while still a double, since casting one that doesn't fit an int is undefined: 25000
    // gives 10000, -5 gives 0.
    settings.maxParticles = std::max(0, static_cast<int>(std::min(reader.number("maxParticles"), 10'000.0)));
    settings.lifespan = reader.spread("particleLifespan");
    settings.duration = reader.number("duration");

    settings.positionVariance = reader.point("sourcePositionVariance");
    settings.angle = reader.spread("angle");
    settings.speed = reader.spread("speed");
    settings.gravity = reader.point("gravity");
    settings.radialAcceleration = reader.spread("radialAcceleration", "radialAccelVariance");
    settings.tangentialAcceleration = reader.spread("tangentialAcceleration", "tangentialAccelVariance");

    settings.type = reader.number("emitterType") == 1 ? Type::Radial : Type::Gravity;
    settings.maxRadius = reader.spread("maxRadius");
    settings.minRadius = reader.spread("minRadius");
    settings.rotatePerSecond = reader.spread("rotatePerSecond");

    settings.startColor = reader.color("startColor");
    settings.finishColor = reader.color("finishColor");
    settings.startSize = reader.spread("startParticleSize");
    settings.finishSize = reader.spread("finishParticleSize");
    settings.startRotation = reader.spread("rotationStart");
    settings.finishRotation = reader.spread("rotationEnd");

    // Without this check a description that names no blending would replace the default 770, 771
    // by 0, 0.
    if (reader.has("blendFuncSource"))
        settings.blend = {static_cast<int>(reader.number("blendFuncSource")),
                          static_cast<int>(reader.number("blendFuncDestination"))};
    return settings;
}

}
