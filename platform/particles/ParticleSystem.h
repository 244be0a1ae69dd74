#pragma once

#include "platform/base/Random.h"
#include "platform/display/Clock.h"
#include "platform/display/DisplayObject.h"
#include "platform/display/Texture.h"
#include "platform/particles/EmitterSettings.h"

#include <optional>
#include <vector>

namespace quenbrook {

// Sends out particles while it is on the stage; off the stage it stands still. Moving the emitter leaves a
// trail, moving the object takes all particles along. Not started at first.
class ParticleSystem : public DisplayObject, public Animatable {
public:
    ParticleSystem(EmitterSettings settings, Ref<Texture> texture);

    // As long as the description says, which is mostly without end.
    void start();
    // Changes nothing but the duration while it is emitting.
    void start(double seconds);
    // Living particles finish.
    void stop();
    void clear();

    bool isEmitting() const { return emissionLeft > 0; }
    int numParticles() const { return static_cast<int>(particles.size()); }

    // In the system's own space.
    double emitterX() const { return emitter.x; }
    double emitterY() const { return emitter.y; }
    void setEmitterX(double value);
    void setEmitterY(double value);

    Texture* texture() const { return picture.get(); }
    void setTexture(Ref<Texture> texture);

    void advanceTime(double seconds) override;
    void render(Painter& painter) override;

protected:
    void onMade() override;

private:
    // From birth to death.
    struct Course {
        double start;
        double finish;
        double at(double part) const { return start + (finish - start) * part; }
    };
    struct Particle {
        double age = 0;
        double life;
        Point origin;
        Point place;
        Point velocity;
        double radialAcceleration;
        double tangentialAcceleration;
        // Of radial emitters, in radians.
        double angle;
        double turnPerSecond;
        Course radius;
        Course size;
        Course rotation;
        Course red;
        Course green;
        Course blue;
        Course alpha;
    };

    void advanceStep(double seconds, Point from, Point to);
    void emit(double seconds, Point from, Point to);
    Particle newParticle(Point origin);
    void move(Particle& particle, double seconds) const;
    double draw(const EmitterSettings::Spread& spread);
    void onAddedToStage();
    void onRemovedFromStage();

    EmitterSettings settings;
    Ref<Texture> picture;
    Random random;
    std::vector<Particle> particles;
    Point emitter;
    // Where the emitter was when it last sent particles; unset after a pause.
    std::optional<Point> lastEmitter;
    // Seconds.
    double emissionLeft = 0;
    // Particles that are due, in parts.
    double owed = 0;
    // While it is on the stage.
    FrameClock* clock = nullptr;
};

}
