/*
 * Plays tweens, timelines and delayed calls against a clock moved by hand, then compares the order
 * of their callbacks and the values they wrote. In the fixture tests, callbacks made by `note`
 * append a word to one shared string, and `told` returns that string and empties it, so an
 * expectation covers what came since the previous one. Nothing waits for real time: a test starts
 * its tweens, steps some seconds on and looks. The frame-length test builds a runtime of its own
 * for each run, so its runs share no state.
 */
#include "platform/tween/Tween.h"
#include "platform/tween/Curve.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/TweenEngine.h"
#include "tests/kit/AppTest.h"

#include <cmath>

namespace quenbrook {
namespace {

// A target with two plain properties for tweens to write. Being disposable, it can also be lost
// while a tween still runs on it.
class Piece : public Disposable {
public:
    double x() const { return px; }
    void setX(double value) { px = value; }
    double scale() const { return size; }
    void setScale(double value) { size = value; }

private:
    double px = 0;
    double size = 1;
};

class TweenTest : public AppTest {
protected:
    Callback<> note(std::string line)
    {
        // The trailing space separates the words, so an expected string ends with a space too.
        return Callback([this, line] { calls += line + " "; });
    }
    std::string told() { return std::exchange(calls, {}); }

    Ref<Piece> piece = make<Piece>();
    std::string calls;
};

TEST(Ease, Curves)
{
    struct Case {
        const char* name;
        Ease ease;
        // Value of the curve at a quarter of its time, rounded to four places: `cubicOut` gives 1
        // - 0.75³ = 0.578125, listed as 0.5781.
        double quarter;
    };
    const Case cases[] = {
        {"linear", linear, 0.25},           {"quadIn", quadIn, 0.0625},
        {"quadOut", quadOut, 0.4375},       {"quadInOut", quadInOut, 0.125},
        {"cubicIn", cubicIn, 0.0156},       {"cubicOut", cubicOut, 0.5781},
        {"cubicInOut", cubicInOut, 0.0625}, {"strongOut", strongOut, 0.7627},
        {"sineIn", sineIn, 0.0761},         {"sineOut", sineOut, 0.3827},
        {"sineInOut", sineInOut, 0.1464},   {"expoInOut", expoInOut, 0.0156},
        {"circOut", circOut, 0.6614},       {"circInOut", circInOut, 0.0670},
        {"backIn", backIn(), -0.0641},      {"backOut", backOut(), 0.8174},
        {"elasticOut", elasticOut, 0.9116}, {"bounceOut", bounceOut, 0.4727},
    };
    for (const Case& entry : cases) {
        SCOPED_TRACE(entry.name);
        EXPECT_NEAR(entry.ease(0.25), entry.quarter, 0.0001);
        // The ends are compared exactly, since a tween must land on its target value and not a
        // rounding error beside it.
        EXPECT_EQ(entry.ease(0), 0);
        EXPECT_EQ(entry.ease(1), 1);
        EXPECT_NEAR(entry.ease(0.9999), 1, 0.01);
        // Looser than at the other end because `circOut` starts steeply: at 0.0001 it has already
        // reached about 0.014.
        EXPECT_NEAR(entry.ease(0.0001), 0, 0.02);
    }
    // The argument of `backOut` sets how far it shoots past 1. With 5 the top lies near p = 0.444,
    // at about 1.514.
    double peak = 0;
    for (double p = 0; p < 1; p += 0.001)
        peak = std::max(peak, backOut(5)(p));
    EXPECT_NEAR(peak, 1.51, 0.01);
    // The curve passes through its middle point. If that point merely pulled at it, as a Bézier
    // control point does, y would be -37.5 here instead of -75.
    EXPECT_EQ(curveThrough({0, 0}, {100, -100}, {200, 0}).at(0.25), (Point{50, -75}));
}

// The same calls come in the same order however long the frames are.
TEST(TweenScene, DoesNotDependOnTheFrames)
{
    // Takes the frame lengths in seconds, plays the same scene through them and returns the calls
    // in order, followed by the final x.
    auto playIn = [](std::vector<double> frames) {
        Runtime runtime(std::make_unique<SteppedClock>());
        std::string calls;
        auto note = [&](std::string line) { return Callback([&calls, line] { calls += line + " "; }); };
        Ref<Piece> piece = make<Piece>();

        Timeline inner;
        inner.append(tween(piece, 0.1).x(30).onComplete(note("inner1")));
        inner.append(tween(piece, 0.2).x(60).onStart(note("inner2 starts")).onComplete(note("inner2")));
        inner.onComplete(note("inner over"));
        Timeline scene;
        for (int i = 0; i < 3; ++i)
            scene.insert(tween(piece, 0.3).scale(i).onComplete(note("stagger" + std::to_string(i))), i * 0.1);
        scene.append(inner, 0.05).call(note("call")).append(tween(0.1)).onComplete(note("over")).play();

        // Due at 0.35 but stopped at 0.3. Even when one frame covers both moments, it must not be
        // called.
        TweenHandle stopped = after(0.35, note("never"));
        after(0.3, Callback([&, stopped] {
                  calls += "stop ";
                  stopped.stop();
                  // A call made inside a callback counts from the moment that callback was due,
                  // not from the end of the frame, so the two `typed` come at 0.31 and 0.32.
                  after(0.01, Callback([&] {
                            calls += "typed ";
                            after(0.01, note("typed"));
                        }));
              }));
        tween(0.1).repeat(4).delay(0.1).onComplete(note("repeated")).start();
        for (double frame : frames)
            runtime.loop().step(frame);
        return calls + std::to_string(piece->x());
    };

    // The staggered tweens end at 0.3, 0.4 and 0.5. `inner` starts 0.05 later, at 0.55, and its
    // steps end at 0.65 and 0.85; the last tween ends at 0.95. `repeated` is due at 0.1 + 4 * 0.1
    // = 0.5, level with `stagger2`, and follows it because it was started later.
    std::string expected = "stagger0 stop typed typed stagger1 stagger2 repeated inner1 inner2 starts inner2 "
                           "inner over call over 60.000000";
    EXPECT_EQ(playIn({2}), expected);
    EXPECT_EQ(playIn(std::vector<double>(120, 1.0 / 60)), expected);
    EXPECT_EQ(playIn({0.3, 0.013, 0.4, 0.0001, 0.25, 1.1}), expected);
}

TEST_F(TweenTest, WhatTakesNoTime)
{
    TweenHandle fade;
    // `startIn` is needed because the tween ends while it is being started. Assigning the result
    // of `start()` would put the finished tween over the one that `onComplete` has just stored in
    // `fade`.
    startIn(fade, tween(0)
                      .onStart(note("start"))
                      .onUpdate(Callback([this](double v) {
                          EXPECT_EQ(v, 1);
                          calls += "update ";
                      }))
                      .onComplete(Callback([&] {
                          calls += "complete ";
                          startIn(fade, tween(2).onComplete(note("second")));
                      })));
    EXPECT_EQ(told(), "start update complete ");
    EXPECT_TRUE(fade.isRunning());
    fade.stop();

    tween(piece, 0).x(7).start();
    EXPECT_EQ(piece->x(), 7);

    // Zero frames means at once, before any step. A delay of zero or less waits for the next step,
    // and `again`, asked for during one step, comes in the one after it.
    afterFrames(0, note("frames"));
    afterFrames(1, note("frame"));
    after(0, Callback([this] {
              calls += "call ";
              after(-1, note("again"));
          }));
    Timeline().onComplete(note("empty timeline")).play();
    Timeline().delay(0.1).onComplete(note("delayed timeline")).play();
    EXPECT_EQ(told(), "frames ");
    step(0.05);
    EXPECT_EQ(told(), "call empty timeline frame ");
    step(0.04);
    EXPECT_EQ(told(), "again ");
    step(0.01);
    EXPECT_EQ(told(), "delayed timeline ");
}

TEST_F(TweenTest, StartValuesAreReadWhenItBeginsAndGivenOnesShowAtOnce)
{
    piece->setX(5);
    TweenHandle lasting = tween(piece, 1).x(15).ease(linear).start();
    EXPECT_EQ(piece->x(), 5);
    step(0.5);
    EXPECT_EQ(piece->x(), 10);
    lasting.stop();

    Timeline timeline;
    // Given start values show as soon as the timeline plays, even during its delay. Both steps
    // give x, and the earlier one decides: 20, not 0.
    timeline.append(tween(piece, 0.1).x(20, 30));
    timeline.append(tween(piece, 0.1).x(0, 10).scale(0, 1));
    timeline.delay(1).play();
    EXPECT_EQ(piece->x(), 20);
    EXPECT_EQ(piece->scale(), 0);

    double volume = 1;
    // Two runs, there and back: 0.75 s gives 1 + 2 * 0.75 = 2.5, and 1.25 s is a quarter into the
    // way back, 2.5 again. Finishing lands on 1, where the second run ends.
    TweenHandle pulse = tween(1).field(volume, 3).ease(linear).backAndForth().repeat(2).start();
    step(0.75);
    EXPECT_EQ(volume, 2.5);
    step(0.5);
    EXPECT_EQ(volume, 2.5);
    pulse.finish();
    EXPECT_EQ(volume, 1);
}

TEST_F(TweenTest, AnEmptyCallbackIsNone)
{
    tween(piece, 0.1).x(10).onComplete({}).start();
    step(0.1);
    EXPECT_EQ(piece->x(), 10);
}

TEST_F(TweenTest, AStepMayGrowAfterItWasAppended)
{
    Timeline outer, inner;
    // `inner` is still empty here. Its length has to be read when `outer` plays, or `outer` would
    // end at 0 instead of 0.2.
    outer.append(inner).onComplete(note("outer"));
    inner.append(tween(0.2)).onComplete(note("inner"));
    outer.play();
    step(0.1);
    EXPECT_EQ(told(), "");
    step(0.1);
    EXPECT_EQ(told(), "inner outer ");
}

TEST_F(TweenTest, TheLastOneStartedWins)
{
    tween(piece, 1).x(100).start();
    tween(piece, 1).x(-100).start();
    step(0.5);
    EXPECT_LT(piece->x(), 0);

    // Also against a step that begins later in a timeline that is older.
    Ref<Piece> falling = make<Piece>();
    // The second step begins at 0.1, after the rival tween started at 0.05, but what counts is
    // when the whole timeline was started.
    Timeline fall;
    fall.append(tween(falling, 0.1).x(10)).append(tween(falling, 0.5).x(100)).play();
    step(0.05);
    tween(falling, 0.5).x(-100).start();
    step(0.3);
    EXPECT_LT(falling->x(), 0);
}

TEST_F(TweenTest, ALostTargetKeepsItsTimeAndItsCallbacks)
{
    Ref<Piece> owner = make<Piece>();
    // Both steps move whatever `piece` holds when the lambda is called, and end at 0.1 and 0.5.
    auto scene = [&](Callback<> first, Callback<> second) {
        Timeline timeline;
        timeline.insert(tween(piece, 0.1).x(10).onComplete(std::move(first)), 0);
        timeline.insert(tween(piece, 0.5).x(90).onComplete(std::move(second)), 0);
        timeline.onComplete(note("over")).play();
    };
    scene(Callback([&] { piece->dispose(); }), note("second"));
    step(0.2);
    double left = piece->x();
    step(0.29);
    EXPECT_EQ(told(), "");
    step(0.01);
    EXPECT_EQ(told(), "second over ");
    EXPECT_EQ(piece->x(), left);

    piece = make<Piece>();
    // The second step hangs on `owner` through its callback. Once `owner` is gone it neither moves
    // the piece nor calls back, yet its 0.5 s still pass before `over`.
    scene({}, Callback(owner.get(), [this] { calls += "owned "; }));
    TweenHandle pulse = tween(piece, 1).scale(2).endless().owner(owner.get()).start();
    step(0.2);
    owner->dispose();
    EXPECT_FALSE(pulse.isRunning());
    left = piece->x();
    step(0.4);
    EXPECT_EQ(told(), "over ");
    EXPECT_EQ(piece->x(), left);
    EXPECT_EQ(TweenEngine::current().size(), 0u);
}

TEST_F(TweenTest, StopAndFinish)
{
    Timeline timeline;
    timeline.append(tween(piece, 0.1).x(10).onStart(note("s1")).onComplete(note("c1")));
    timeline.append(tween(piece, 0.1).x(20).onStart(note("s2")).onComplete(note("c2"))).call(note("call"));
    TweenHandle handle = timeline.onComplete(note("over")).play();
    step(0.05);
    handle.finish();
    EXPECT_EQ(told(), "s1 c1 s2 c2 call over ");
    EXPECT_EQ(piece->x(), 20);
    EXPECT_FALSE(handle.isRunning());
    // Finishing or stopping a tween that has ended does nothing.
    handle.finish();
    handle.stop();

    Ref<Piece> other = make<Piece>();
    tween(piece, 0.2).x(0).onComplete(note("stopped")).start();
    tween(other, 0.2).x(5).onComplete(note("other")).start();
    after(0.1, Callback([&] { TweenEngine::current().stopAll(*piece); }));
    // One step runs past the stop at 0.1. The piece is not written before that, so x is still 20.
    step(0.3);
    EXPECT_EQ(told(), "other ");
    EXPECT_EQ(piece->x(), 20);

    // Ends itself from its own update.
    TweenHandle own;
    startIn(own, tween(1)
                     .onUpdate(Callback([&] {
                         calls += "u ";
                         own.stop();
                     }))
                     .onComplete(note("never")));
    step(2);
    step(2);
    EXPECT_EQ(told(), "u ");
}

TEST_F(TweenTest, PauseAndTimeScale)
{
    TweenEngine& engine = TweenEngine::current();
    after(0.2, note("old"));
    afterFrames(1, note("old frame"));
    tween(piece, 1).x(100).ease(linear).start();
    // Holds just what exists by now; `new`, made afterwards, runs on.
    engine.pauseAll();
    after(0.1, note("new"));
    step(60);
    EXPECT_EQ(told(), "new ");
    EXPECT_EQ(piece->x(), 0);
    engine.resumeAll();
    step(0.1);
    EXPECT_EQ(told(), "old frame ");
    EXPECT_NEAR(piece->x(), 10, 1e-9);

    // `old` has 0.1 s left, which takes 0.05 at double speed. `scaled` needs 0.25 real seconds,
    // while `real` still needs its full 0.5: 0.05 + 0.2 + 0.24 + 0.01.
    engine.setTimeScale(2);
    afterRealTime(0.5, note("real"));
    after(0.5, note("scaled"));
    step(0.05);
    EXPECT_EQ(told(), "old ");
    step(0.2);
    EXPECT_EQ(told(), "scaled ");
    engine.setTimeScale(0.5);
    step(0.24);
    EXPECT_EQ(told(), "");
    step(0.01);
    EXPECT_EQ(told(), "real ");
}

TEST_F(TweenTest, AnErrorEndsOnlyItsHandler)
{
    expectError("broken update");
    tween(0.1)
        .onUpdate(Callback([] { throw std::runtime_error("broken update"); }))
        .onComplete(note("over"))
        .start();
    after(0.1, note("call"));
    step(0.1);
    EXPECT_EQ(told(), "over call ");
}

}
}
