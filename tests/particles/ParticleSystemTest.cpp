/*
 * Runs particle systems step by step and checks how many particles live and where they are drawn.
 * made() builds a system from the fixture's settings, which a test may change beforehand, and
 * extentOf() renders it into a recording painter to measure its corners. Some tests call
 * advanceTime() themselves. The stage test leaves that to the display's clock, which moves a
 * system only while it is on the stage.
 */
#include "platform/particles/ParticleSystem.h"
#include "platform/data/Xml.h"
#include "tests/kit/RecordingPainter.h"
#include "tests/kit/ScreenTest.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

using namespace quenbrook;

namespace {

constexpr double FRAME = 1.0 / 60;

struct ParticlesTest : ScreenTest {
    // Lives last from 0.4 to 0.6 seconds and speeds run from 30 to 50. The waiting times and
    // distances in the tests rest on these numbers.
    EmitterSettings settings = EmitterSettings::read(XmlElement::parse(R"(<particleEmitterConfig>
        <maxParticles value="60"/><particleLifeSpan value="0.5"/><particleLifespanVariance value="0.1"/>
        <speed value="40"/><speedVariance value="10"/><angleVariance value="180"/>
        <startColor red="1" green="0.5" blue="0" alpha="1"/><startParticleSize value="8"/>
        <emitterType value="0"/><blendFuncSource value="770"/><blendFuncDestination value="1"/>
        </particleEmitterConfig>)"));

    Ref<ParticleSystem> made() { return make<ParticleSystem>(settings, Texture::fromColor(8, 8, 0xFFFFFF)); }

    // Around all that is drawn.
    static Rectangle extentOf(ParticleSystem& system)
    {
        RecordingPainter painter;
        system.render(painter);
        if (painter.corners.empty())
            return {};
        // Starting from the first corner matters: an empty rectangle at zero would pull the origin
        // in, and a cloud at 5000 would seem to begin at 0.
        Rectangle extent{painter.corners[0].x, painter.corners[0].y, 0, 0};
        for (const Corner& corner : painter.corners)
            extent = extent.united({corner.x, corner.y, 0, 0});
        return extent;
    }
};

}

TEST_F(ParticlesTest, AreAsManyInOneLongStep)
{
    auto smooth = made(), stalled = made();
    smooth->start();
    stalled->start();
    for (int frame = 0; frame < 60; ++frame)
        smooth->advanceTime(FRAME);
    stalled->advanceTime(1);
    // The step of a second outlasts every life, so the stalled system must also drop those that
    // died within it. The two may differ by one frame's births and 2 for chance.
    EXPECT_NEAR(smooth->numParticles(), stalled->numParticles(), settings.rate() * FRAME + 2);
    EXPECT_GT(smooth->numParticles(), 50);
    EXPECT_LE(smooth->numParticles(), 60);
}

TEST_F(ParticlesTest, FinishAfterTheStop)
{
    auto system = made();
    EXPECT_FALSE(system->isEmitting());
    system->start(0.12);
    // Seven frames make 0.117 seconds, just short of the 0.12 of the burst, so nearly all of it is
    // out and none has died. The eighth frame passes the end.
    for (int frame = 0; frame < 7; ++frame)
        system->advanceTime(FRAME);
    int inBurst = system->numParticles();
    EXPECT_NEAR(inBurst, 0.12 * settings.rate(), 2);
    system->advanceTime(FRAME);
    EXPECT_FALSE(system->isEmitting());
    // Particles that outlive the emission must still be drawn after a change of texture.
    system->setTexture(Texture::fromColor(2, 4, 0));
    EXPECT_FALSE(extentOf(*system).isEmpty());
    // The longest life is 0.6, so none can be left.
    system->advanceTime(0.6);
    EXPECT_EQ(system->numParticles(), 0);

    // Even the shortest burst of a slow emitter shows something.
    settings.maxParticles = 1;
    system = made();
    system->start(0.01);
    system->advanceTime(FRAME);
    EXPECT_EQ(system->numParticles(), 1);
}

TEST_F(ParticlesTest, TrailTheEmitterButNotFromItsLastUse)
{
    auto system = made();
    system->start();
    // The emitter moves 10 a frame and last emits at 290. Particles stay where they were born,
    // apart from their own speed, so the trail reaches from near 0 to near 290.
    for (int step = 0; step < 30; ++step) {
        system->advanceTime(FRAME);
        system->setEmitterX(system->emitterX() + 10);
    }
    Rectangle trail = extentOf(*system);
    EXPECT_LT(trail.x, 30);
    EXPECT_GT(trail.right(), 270);

    system->stop();
    // Without forgetting the old place, the first step after the restart would strew particles all
    // the way from 300 to 5000.
    system->clear();
    system->start();
    system->setEmitterX(5000);
    system->advanceTime(FRAME);
    EXPECT_GT(system->numParticles(), 0);
    EXPECT_GT(extentOf(*system).x, 4980);

    // After a stall they lie along the way.
    system->setEmitterX(5500);
    // One step covers a way of 500, and its births must be spread over it instead of heaping up at
    // the end.
    system->advanceTime(0.25);
    EXPECT_LT(extentOf(*system).x, 5050);
    EXPECT_GT(extentOf(*system).right(), 5450);
}

TEST_F(ParticlesTest, StandStillOffTheStageAndAreOnceOnTheClock)
{
    auto system = made();
    system->start(0.1);
    // Twice the burst's length passes, but off the stage its time stands still.
    play(0.2);
    EXPECT_TRUE(system->isEmitting());

    auto holder = addSprite("holder");
    holder->addChild(system);
    holder->broadcastEventWith(DisplayObject::ADDED_TO_STAGE);
    holder->broadcastEventWith(DisplayObject::REMOVED_FROM_STAGE);
    EXPECT_FALSE(display->clock().contains(*system));
    holder->broadcastEventWith(DisplayObject::ADDED_TO_STAGE);
    // A second arrival without a departure must not enter the system twice, or it would run at
    // double speed.
    holder->broadcastEventWith(DisplayObject::ADDED_TO_STAGE);
    EXPECT_EQ(display->clock().size(), 1u);
    play(0.2);
    EXPECT_FALSE(system->isEmitting());
    // The burst is over, but even the shortest life of 0.4 is longer than the 0.2 played.
    int living = system->numParticles();
    EXPECT_GT(living, 0);

    system->removeFromParent();
    // The event alone isn't enough: without a parent the system must stay off the clock. In 5
    // seconds every particle would have died.
    system->broadcastEventWith(DisplayObject::ADDED_TO_STAGE);
    play(5);
    EXPECT_EQ(system->numParticles(), living);
    holder->addChild(system);
    EXPECT_EQ(display->clock().size(), 1u);
    play(1);
    EXPECT_EQ(system->numParticles(), 0);

    // Nor does a way that it made meanwhile leave a trail.
    system->start();
    play(0.1);
    system->removeFromParent();
    system->clear();
    system->setEmitterX(1000);
    holder->addChild(system);
    play(0.1);
    EXPECT_GT(extentOf(*system).x, 950);
}

TEST_F(ParticlesTest, DrawFromTheirOwnStream)
{
    size_t before = Random::general().drawCount();
    auto system = made();
    system->start();
    system->advanceTime(0.5);
    // The general stream must not move, or effects on the screen would change the random numbers
    // that others draw from it.
    EXPECT_EQ(Random::general().drawCount(), before);
}

TEST_F(ParticlesTest, AllOfTheGamesEmitters)
{
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator(PROJECT_ROOT "/art/particles")) {
        if (entry.path().extension() != ".pex")
            continue;
        ++count;
        std::ifstream file(entry.path());
        std::string text(std::istreambuf_iterator<char>(file), {});
        // The fixture's settings are replaced for each file, and made() reads them from there.
        settings = EmitterSettings::read(XmlElement::parse(text));
        auto system = made();
        system->start();
        system->advanceTime(0.2);
        EXPECT_GT(system->numParticles(), 0) << entry.path();
        EXPECT_FALSE(extentOf(*system).isEmpty()) << entry.path();
        for (int frame = 0; frame < 60; ++frame)
            system->advanceTime(FRAME);
        EXPECT_LE(system->numParticles(), settings.maxParticles) << entry.path();
    }
    // Guards against a folder that is empty or lacks files, where the loop would pass without
    // checking them. It has to be changed along with the number of .pex files.
    EXPECT_EQ(count, 51);
}
