/*
 * Simulates and draws the particles of one emitter. On the stage the system is registered with the
 * display's clock; advanceTime() cuts the passed time into short steps, and each step moves the
 * living particles, drops the dead and then emits new ones. start() and stop() merely set
 * emissionLeft, which emit() uses up. The emitter's path since the last call is spread over the
 * steps, so that a moving emitter leaves an even trail. render() changes no particle: it derives
 * size, turn and colour from the age.
 */
#include "platform/particles/ParticleSystem.h"

#include "platform/display/Display.h"

#include <limits>
#include <numbers>

namespace quenbrook {

namespace {

constexpr double ENDLESS = std::numeric_limits<double>::infinity();
// Long frames are cut into such steps, so that paths look the same after a stall.
constexpr double LONGEST_STEP = 1.0 / 30;

double radians(double degrees)
{
    return degrees * std::numbers::pi / 180;
}

Point directionOf(double angle)
{
    return {std::cos(angle), std::sin(angle)};
}

Point between(Point from, Point to, double part)
{
    return from + (to - from) * part;
}

}

ParticleSystem::ParticleSystem(EmitterSettings settings, Ref<Texture> texture)
    : settings(settings), picture(std::move(texture)), random(Random::general().stream("particles"))
{
}

void ParticleSystem::onMade()
{
    DisplayObject::onMade();
    addEventListener(ADDED_TO_STAGE, Callback(this, &ParticleSystem::onAddedToStage));
    addEventListener(REMOVED_FROM_STAGE, Callback(this, &ParticleSystem::onRemovedFromStage));
}

void ParticleSystem::onAddedToStage()
{
    // Broadcasts may tell it twice, or to a system that is on no stage.
    if (clock || !stage())
        return;
    // Kept, since the system must leave the same clock it joined, whatever stage() says by then.
    clock = &stage()->display().clock();
    clock->add(*this, *this);
}

void ParticleSystem::onRemovedFromStage()
{
    // Emptied before the call, so that a second removal event does nothing and a later return to
    // the stage registers anew.
    if (FrameClock* left = std::exchange(clock, nullptr))
        left->remove(*this);
    lastEmitter.reset();
}

void ParticleSystem::start()
{
    // Infinity stays infinity when emit() subtracts from it, so endless emission needs no case of
    // its own.
    start(settings.duration > 0 ? settings.duration : ENDLESS);
}

void ParticleSystem::start(double seconds)
{
    if (isDisposed() || std::isnan(seconds))
        return;
    if (!isEmitting()) {
        // The first particle comes at once: short bursts of slow emitters show something.
        owed = 1;
        // Without this, an emitter moved during the pause would strew its first particles along
        // the way from its old place.
        lastEmitter.reset();
    }
    emissionLeft = seconds;
}

void ParticleSystem::stop()
{
    emissionLeft = 0;
}

void ParticleSystem::clear()
{
    particles.clear();
    markChanged();
}

void ParticleSystem::setEmitterX(double value)
{
    if (std::isfinite(value))
        emitter.x = value;
}

void ParticleSystem::setEmitterY(double value)
{
    if (std::isfinite(value))
        emitter.y = value;
}

void ParticleSystem::setTexture(Ref<Texture> texture)
{
    picture = std::move(texture);
    markChanged();
}

void ParticleSystem::advanceTime(double seconds)
{
    // Written as a negation so that NaN is turned away as well. An idle system doesn't update
    // lastEmitter here, which is why start() resets it.
    if (!(seconds > 0) || !std::isfinite(seconds) || (particles.empty() && !isEmitting()))
        return;
    Point start = lastEmitter.value_or(emitter);
    // 0.05 seconds make 1.5 and so two steps of 0.025, the first covering the first half of the
    // emitter's way and the second the rest.
    double steps = std::ceil(seconds / LONGEST_STEP);
    for (double step = 0; step < steps; ++step)
        advanceStep(seconds / steps, between(start, emitter, step / steps),
                    between(start, emitter, (step + 1) / steps));
    lastEmitter = emitter;
    markChanged();
}

void ParticleSystem::advanceStep(double seconds, Point from, Point to)
{
    for (Particle& particle : particles)
        move(particle, seconds);
    // Before emitting, so that the dead make room under maxParticles for those born in the same
    // step.
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.life; });
    if (isEmitting())
        emit(seconds, from, to);
}

void ParticleSystem::emit(double seconds, Point from, Point to)
{
    // Emission may end within the step: with 0.01 seconds left of a step of 0.025, particles are
    // due for 0.01 alone.
    double emitting = std::min(seconds, emissionLeft);
    emissionLeft -= emitting;
    double rate = settings.rate();
    if (rate <= 0)
        return;
    owed += emitting * rate;
    // At 100 particles a second, a step of 0.025 and 0.5 owed from before, owed becomes 3: the
    // three particles are 0.02, 0.01 and 0 seconds old at the end of the step. A fraction below 1
    // stays for the next step. If emission ended early, the time since then is added to each age.
    for (; owed >= 1; --owed) {
        // What is due longest was born first, and has lived since.
        double sinceBirth = std::min((owed - 1) / rate, emitting) + seconds - emitting;
        // Goes on counting owed down, so particles due while the system is full are dropped and
        // don't burst out later.
        if (numParticles() >= settings.maxParticles)
            continue;
        // Counted back from the end of the step: an age of 0.02 in a step of 0.025 puts the origin
        // 0.8 of the way from `to` back to `from`.
        Particle particle = newParticle(between(to, from, sinceBirth / seconds));
        // Needed even for an age of 0, since this gives radial particles their place on the
        // circle.
        move(particle, sinceBirth);
        if (particle.age < particle.life)
            particles.push_back(particle);
    }
}

// Takes its random numbers in the order written here, so moving or adding a draw changes the
// values that all later ones get.
ParticleSystem::Particle ParticleSystem::newParticle(Point origin)
{
    Particle particle;
    // A variance above the mean could give a life of 0 or less, and age is divided by life in
    // move() and render().
    particle.life = std::max(EmitterSettings::SHORTEST_LIFE, draw(settings.lifespan));
    particle.origin = origin;
    particle.place =
        origin + Point{draw({0, settings.positionVariance.x}), draw({0, settings.positionVariance.y})};
    particle.angle = radians(draw(settings.angle));
    particle.velocity = directionOf(particle.angle) * draw(settings.speed);
    particle.radialAcceleration = draw(settings.radialAcceleration);
    particle.tangentialAcceleration = draw(settings.tangentialAcceleration);
    particle.turnPerSecond = radians(draw(settings.rotatePerSecond));
    particle.radius = {draw(settings.maxRadius), draw(settings.minRadius)};
    particle.size = {std::max(0.0, draw(settings.startSize)), std::max(0.0, draw(settings.finishSize))};
    particle.rotation = {radians(draw(settings.startRotation)), radians(draw(settings.finishRotation))};
    const EmitterSettings::Color &first = settings.startColor, &last = settings.finishColor;
    particle.red = {draw(first.red), draw(last.red)};
    particle.green = {draw(first.green), draw(last.green)};
    particle.blue = {draw(first.blue), draw(last.blue)};
    particle.alpha = {draw(first.alpha), draw(last.alpha)};
    return particle;
}

double ParticleSystem::draw(const EmitterSettings::Spread& spread)
{
    // A spread without variance uses up no random number.
    return spread.variance == 0 ? spread.mean : spread.mean + spread.variance * (random.next() * 2 - 1);
}

void ParticleSystem::move(Particle& particle, double seconds) const
{
    particle.age += seconds;
    if (settings.type == EmitterSettings::Type::Radial) {
        // Radial particles follow from age and angle alone; velocity, gravity and the place drawn
        // at birth have no effect on them.
        double radius = particle.radius.at(particle.age / particle.life);
        particle.angle += particle.turnPerSecond * seconds;
        particle.place = particle.origin - directionOf(particle.angle) * radius;
        return;
    }
    Point away = particle.place - particle.origin;
    // The lower bound avoids a division by 0 for a particle right at its origin; its outward is
    // then zero, and gravity alone acts on it.
    Point outward = away * (1 / std::max(away.length(), 0.01));
    // Outward turned by a quarter: (1, 0) gives (0, 1).
    Point around{-outward.y, outward.x};
    Point acceleration =
        settings.gravity + outward * particle.radialAcceleration + around * particle.tangentialAcceleration;
    // Velocity first, so that the place already moves with the new one; swapping the two lines
    // changes the paths.
    particle.velocity = particle.velocity + acceleration * seconds;
    particle.place = particle.place + particle.velocity * seconds;
}

void ParticleSystem::render(Painter& painter)
{
    if (!picture || picture->width() <= 0 || particles.empty())
        return;
    double heightPart = picture->height() / picture->width();
    std::vector<Corner> corners;
    corners.reserve(particles.size() * 4);
    for (const Particle& particle : particles) {
        double part = std::min(1.0, particle.age / particle.life);
        double half = particle.size.at(part) / 2;
        // Half the width as a vector, turned by the rotation; `down` stands square to it. The size
        // is thus the full width of the picture.
        Point across = directionOf(particle.rotation.at(part)) * half;
        Point down = Point{-across.y, across.x} * heightPart;
        auto channel = [part](const Course& course) {
            // Spreads may lead out of 0 to 1, and a larger value would spill into the neighbouring
            // channel. Adding 0.5 rounds: 0.5 becomes 128.
            return static_cast<uint32_t>(std::clamp(course.at(part), 0.0, 1.0) * 255 + 0.5);
        };
        uint32_t color = channel(particle.red) << 16 | channel(particle.green) << 8 | channel(particle.blue);
        auto alpha = static_cast<float>(std::clamp(particle.alpha.at(part), 0.0, 1.0));
        // The order is (0, 0), (1, 0), (0, 1), (1, 1) in u and v, row by row and not around the
        // edge.
        for (int corner = 0; corner < 4; ++corner) {
            float u = corner % 2, v = corner / 2;
            Point place = particle.place + across * (u * 2 - 1) + down * (v * 2 - 1);
            corners.push_back({static_cast<float>(place.x), static_cast<float>(place.y), u, v, color, alpha});
        }
    }
    painter.particles(*picture, settings.blend, corners);
}

}
