/*
 * Plays a small armature, "piece", on a test stage and checks what its clips do as simulated time
 * passes: labels, completion, pausing, pooling, slot contents and missing names. The fixture gives
 * "piece" three labels: "cur" (1 s) and "idle" (0.4 s) loop, since 0 plays means endless, and "in"
 * (0.2 s) plays once. Times in the tests are chosen against these lengths. Tests move time with
 * step and play, then read the clip's state, while listen gathers the started labels in a list
 * shared through the fixture. Clips from $animCache go back to a pool on dispose, so those tests
 * keep a Ref and compare objects by identity.
 */
#include "customDisplayObjects/ClipAnimCached.h"
#include "customDisplayObjects/ClipParticle.h"
#include "platform/data/Xml.h"
#include "platform/display/AssetManager.h"
#include "platform/display/Filter.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/skeleton/Armature.h"
#include "platform/skeleton/SkeletalClock.h"
#include "platform/tween/Tween.h"
#include "resources/MissingArt.h"
#include "resources/Resources.h"
#include "swfParser/Builders.h"
#include "tests/toolkit/ToolkitTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class ClipAnimTest : public ToolkitTest {
protected:
    ClipAnimTest()
    {
        addArmature("piece", R"({"name": "cur", "seconds": 1, "plays": 0},
                                {"name": "in", "seconds": 0.2, "plays": 1},
                                {"name": "idle", "seconds": 0.4, "plays": 0})");
    }

    // The labels that were started, with the seconds since `from`.
    void listen(ClipAnim& clip)
    {
        // Only starts after this call are recorded, so whatever the clip began to play when it was
        // created stays out of the list. The callback writes into the fixture through `this`.
        clip.addEventListener(ClipAnim::EVENT_START_PLAY, Callback([this](Event& event) {
                                  started.push_back(event.dataAs<std::string>());
                              }));
    }

    std::vector<std::string> started;
};

TEST_F(ClipAnimTest, SequencesPlayThroughAndKeepTheLastLabel)
{
    Ref<ClipAnim> clip = stage().addChild($anim("piece"));
    listen(*clip);
    // The two runs of "in" take 0.4 s together, then "idle" loops for the rest of the 3 seconds.
    // It is listed once because a new loop doesn't count as a start, and the clip still plays at
    // the end.
    clip->playSequence({"in", "in", "idle"});
    play(3);
    EXPECT_THAT(started, ElementsAre("in", "in", "idle"));
    EXPECT_TRUE(clip->isPlaying());

    // With true as the second argument the last label isn't looped: "in" and "idle" end after 0.6
    // s, and the clip rests on its final frame, where the time equals the total.
    clip->playSequence({"in", "idle"}, true);
    play(3);
    EXPECT_FALSE(clip->isPlaying());
    EXPECT_EQ(clip->getTime(), clip->getTotalTime());
}

TEST_F(ClipAnimTest, CompletionIsToldOnceAndMayArmTheNext)
{
    int calls = 0;
    // The sum shows who was called: the first callback adds 1 at the end of the first second of
    // "cur", though that label loops, and the one it sets adds 10 when "in" ends 0.2 s later. A
    // repeat of either would give more than 11. The handler is replaced while it is running, so
    // the clip must cope with that.
    Ref<ClipAnim> clip = stage().addChild($anim("piece", Callback([&](ClipAnim& done) {
                                                    ++calls;
                                                    done.gotoAndPlay("in", 1);
                                                    done.setOnComplete(Callback([&] { calls += 10; }));
                                                })));
    play(5);
    EXPECT_EQ(calls, 11);

    // Without the loop listener the end of a loop is no completion. "idle" goes round about five
    // times in 2 seconds, and a single call would reset the count to 0.
    clip->setNeedLoopListener(false);
    clip->setOnComplete(Callback([&] { calls = 0; }));
    clip->gotoAndPlay("idle");
    play(2);
    EXPECT_EQ(calls, 11);
}

TEST_F(ClipAnimTest, StandsStillWhereNobodySeesIt)
{
    // Of the five steps of 0.1 s only the first and the last may move the clip, which makes 0.2 s.
    // The three between fall while its parent is hidden, after the parent's removal event, and
    // after stopAnimation.
    Ref<Sprite> screen = addSprite("screen");
    Ref<ClipAnim> clip = screen->addChild($anim("piece"));
    step(0.1);
    EXPECT_DOUBLE_EQ(clip->getTime(), 0.1);
    screen->setVisible(false);
    step(0.1);
    screen->setVisible(true);
    // As under a blurred window.
    screen->broadcastEventWith(DisplayObject::REMOVED_FROM_STAGE);
    step(0.1);
    // The event is sent twice on purpose: a clip that entered the clock twice would run at double
    // speed, and the last step would take it to 0.3 s instead of 0.2.
    screen->broadcastEventWith(DisplayObject::ADDED_TO_STAGE);
    screen->broadcastEventWith(DisplayObject::ADDED_TO_STAGE);
    clip->stopAnimation();
    step(0.1);
    clip->playAnimation();
    EXPECT_DOUBLE_EQ(clip->getTime(), 0.1);
    step(0.1);
    EXPECT_DOUBLE_EQ(clip->getTime(), 0.2);

    // After a second dispose, and after play calls on a disposed clip, the clock must stay empty.
    // The Ref keeps the object itself alive for these calls.
    clip->dispose();
    clip->dispose();
    clip->play();
    clip->gotoAndPlay("in");
    EXPECT_EQ(SkeletalClock::current().size(), 0u);
}

TEST_F(ClipAnimTest, TimeIsSetByFraction)
{
    Ref<ClipAnim> clip = $anim("piece");
    // "cur" lasts 1 second, so fraction and seconds are the same number here. Values outside 0 to
    // 1 are ignored, not clamped: 1.01 and -0.1 leave the time at the 0.5 set before, while
    // exactly 1.0 is accepted.
    for (auto [fraction, time] : {std::pair(0.5, 0.5), {1.01, 0.5}, {-0.1, 0.5}, {1.0, 1.0}}) {
        clip->goToTime(fraction);
        EXPECT_EQ(clip->getTime(), time) << fraction;
    }
    // This isn't goToTime with a stop added: the same 0.5 leaves the clip at 0.2 s, not at 0.5 s.
    clip->stopOnTime(0.5);
    EXPECT_DOUBLE_EQ(clip->getTime(), 0.2);
    EXPECT_FALSE(clip->isPlaying());
}

TEST_F(ClipAnimTest, PooledClipsComeBackAsNew)
{
    // Every property changed here has to be undone before the clip is handed out again. The tween
    // and the listener matter most, as either could still act on the clip after it is back in the
    // pool.
    Ref<ClipAnimCached> clip = stage().addChild($animCache("piece"));
    auto belowIt = clip->addChild(make<Quad>(1, 1));
    clip->moveTo({5, 6});
    clip->setScale(2);
    clip->setRotation(1);
    clip->setAlpha(0.5);
    clip->setFilter(make<ColorMatrixFilter>());
    clip->setVisible(false);
    clip->gotoAndPlay("in", 1);
    bool wasCalled = false;
    tween(clip, 1).x(100).start();
    clip->addEventListener("something", Callback(clip.get(), [&] { wasCalled = true; }));

    // Its parent ends, it doesn't.
    stage().removeChildren(true);
    EXPECT_FALSE(clip->isDisposed());
    // This returns the clip to the pool. The event and the full second that follow would reveal a
    // listener or a tween that outlived it; the tween would show as x = 100 in the matrix compared
    // below.
    clip->dispose();
    clip->dispatchEventWith("something");
    play(1);
    EXPECT_FALSE(wasCalled);

    // The pool hands out the same object, now on the label asked for. The next request comes while
    // that one is in use, so it has to get another object.
    Ref<ClipAnimCached> again = $animCache("piece", {}, "idle");
    EXPECT_EQ(again, clip);
    EXPECT_NE($animCache("piece"), clip);
    EXPECT_EQ(clip->transformationMatrix(), Matrix());
    EXPECT_EQ(clip->alpha(), 1);
    EXPECT_EQ(clip->filter(), nullptr);
    EXPECT_EQ(clip->getLabel(), "idle");
    stage().addChild(clip);
    EXPECT_TRUE(clip->visible());
    // One step gives exactly 0.1 s, so the clip starts from the beginning and is advanced once per
    // step after its second life begins.
    step(0.1);
    EXPECT_DOUBLE_EQ(clip->getTime(), 0.1);
}

TEST_F(ClipAnimTest, SlotsAndBonesAreFilledByCode)
{
    Ref<ClipAnim> clip = $anim("piece");
    Ref<DisplayObject> old(clip->getSlotContent("body"));
    auto first = make<Clip>(), second = make<Clip>();
    // The last argument decides who ends the old content: with false it lives on, and by default
    // it is disposed, as `first` is by the replaceSlot below.
    clip->replaceBone("body", first, false);
    EXPECT_FALSE(old->isDisposed());
    clip->replaceSlot("body", second);
    EXPECT_TRUE(first->isDisposed());
    EXPECT_EQ(clip->getBoneContent("body"), second.get());
    // A part of the name is enough: "bo" reaches the content of "body".
    clip->setVisibleByName("bo", false);
    EXPECT_FALSE(second->visible());
    // Null empties the slot, and a later replaceBone doesn't fill it again, so the content stays
    // null, just as for a bone that doesn't exist.
    clip->replaceSlot("body", nullptr);
    clip->replaceBone("body", make<Clip>());
    EXPECT_EQ(clip->getBoneContent("body"), nullptr);
    EXPECT_EQ(clip->getBoneContent("missing"), nullptr);
}

TEST_F(ClipAnimTest, ABoneShowsAnotherArmatureWhileTheHostShowsIt)
{
    // The bone's name alone, "anim_piece:in", makes the slot hold a Clip with a ClipAnim inside.
    // Two alpha keys at the same second, 1, make the bone vanish at once instead of fading.
    addArmatures(R"({"name": "host", "bones": [{"name": "anim_piece:in"}],
                     "slots": [{"name": "s", "bone": 0, "pictures": [{"name": "dot"}]}],
                     "labels": [{"name": "cur", "seconds": 2, "plays": 1, "bones": {"0": {"alpha":
                         [[0, "linear", 1], [1, "linear", 1], [1, "linear", 0]]}}}]})");
    Ref<ClipAnim> host = stage().addChild($anim("host"));
    auto* wrapper = dynamic_cast<Clip*>(host->getSlotContent("s"));
    ASSERT_NE(wrapper, nullptr);
    auto* inner = dynamic_cast<ClipAnim*>(wrapper->getChildAt(0));
    // Its origin is the middle of the placeholder.
    EXPECT_EQ(inner->localToGlobal({0, 0}), Point(5, 5));
    play(0.1);
    EXPECT_TRUE(inner->isPlaying());
    EXPECT_EQ(inner->alpha(), 1);
    // The host is now at 1.3 s, past the jump to alpha 0, and the inner clip has to follow it.
    play(1.2);
    EXPECT_FALSE(inner->isPlaying());
    EXPECT_EQ(inner->alpha(), 0);
}

TEST_F(ClipAnimTest, ABoneSendsOutParticlesWhileItShows)
{
    Resources::getAssetManager().addXml("particle_fire", XmlElement::parse(R"(<particleEmitterConfig>
        <maxParticles value="20"/><particleLifeSpan value="0.2"/><duration value="-1"/>
        <startParticleSize value="4"/><finishParticleSize value="4"/></particleEmitterConfig>)"));
    // The bone's name leads to the emitter registered above as "particle_fire", and its place, 30,
    // 40, becomes the emitter's. Its alpha drops to 0 at 0.5 s.
    addArmatures(R"({"name": "torch", "bones": [{"name": "particle_fire_12", "x": 30, "y": 40}],
                     "slots": [{"name": "s", "bone": 0, "pictures": [{"name": "dot"}]}],
                     "labels": [{"name": "cur", "seconds": 2, "plays": 1, "bones": {"0": {"alpha":
                         [[0, "linear", 1], [0.5, "linear", 1], [0.5, "linear", 0]]}}}]})");
    Ref<ClipAnim> torch = stage().addChild($anim("torch"));
    ASSERT_EQ(torch->getParticles().size(), 1u);
    Ref<ParticleSystem> fire(torch->getParticles()[0]->getParticleSystem());
    // At 0.3 s the emitter has run longer than one particle's life of 0.2 s, so well over half of
    // its 20 particles should be there. The placeholder picture stays hidden all the while.
    play(0.3);
    EXPECT_GT(fire->numParticles(), 10);
    EXPECT_TRUE(fire->visible());
    EXPECT_EQ(fire->emitterX(), 30);
    EXPECT_EQ(fire->emitterY(), 40);
    EXPECT_FALSE(torch->getSlotContent("s")->visible());
    // The time is now 0.9 s, which is 0.4 s after the bone vanished and twice a particle's life,
    // so those sent out before have died.
    play(0.6);
    EXPECT_EQ(fire->numParticles(), 0);
    EXPECT_FALSE(fire->visible());

    // The particle system outlives its clip and is taken up by the next one built from "torch",
    // hence the comparison by pointer. Disposing the pooled clip clears the particles at once,
    // without waiting for them to die.
    torch->dispose();
    EXPECT_FALSE(fire->isDisposed());
    Ref<ClipAnimCached> pooled = stage().addChild($animCache("torch"));
    EXPECT_EQ(pooled->getParticles()[0]->getParticleSystem(), fire.get());
    play(0.1);
    pooled->dispose();
    EXPECT_EQ(fire->numParticles(), 0);
}

TEST_F(ClipAnimTest, MissingAnimationsAreNamedInOnePlace)
{
    // $anim and $animCache answer null and note the name, while $animNoCache throws. The list ends
    // with two lines, so the later lookups of "dragon" add none.
    EXPECT_EQ($anim("dragon"), nullptr);
    EXPECT_EQ($animCache("phoenix"), nullptr);
    EXPECT_THROW($animNoCache("dragon"), std::exception);
    EXPECT_EQ($animData("dragon"), nullptr);
    EXPECT_NE($animData("piece"), nullptr);
    EXPECT_THAT(MissingArt::lines(), ElementsAre("### anim dragon not found!", "phoenix not found!"));
}

}
