#include "platform/skeleton/SkeletalClock.h"
#include "tests/skeleton/SkeletonTest.h"

#include <gmock/gmock.h>

using namespace quenbrook;
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

namespace {

// Moves to x 100 and goes out at its end.
const std::string BLAST = R"({"name": "blast", "seconds": 1, "plays": 1, "bones": {"0": {
    "move": [[0, "linear", 0, 0], [1, "linear", 100, 0]], "alpha": [[0.5, "linear", 1], [1, "linear", 0]]}}})";
const std::string IDLE = R"({"name": "idle", "seconds": 0.5, "plays": 0, "bones": {"0": {
    "move": [[0, "linear", 5, 0]]}}})";

class PlayingTest : public SkeletonTest {
protected:
    void advance(Armature& armature, std::initializer_list<double> steps)
    {
        for (double seconds : steps)
            armature.advanceTime(seconds);
    }
    double xOf(Armature& armature) { return armature.slots()[0].display()->x(); }
};

TEST_F(PlayingTest, EveryPassIsReportedOnce)
{
    struct Case {
        const char* name;
        double seconds;
        int plays;
        std::vector<double> steps;
        std::vector<std::string> told;
    };
    const Case cases[] = {
        {"once", 0.1, 1, {0.06, 0.06, 0.06}, {" complete"}},
        {"three times", 0.1, 3, {0.1, 0.1, 0.1, 0.1}, {" loop", " loop", " complete"}},
        {"endless", 0.1, 0, {0.1, 0.1, 0.1}, {" loop", " loop", " loop"}},
        {"one report in a long step", 0.1, 3, {1}, {" loop"}},
        {"long steps skip no report", 0.1, 3, {1, 1, 1, 1}, {" loop", " loop", " complete"}},
        {"one pose", 0, 1, {0, 0.001, 0.001}, {" complete"}},
        {"no time", 0.1, 1, {0, 0, 0}, {}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        parseLabels(R"({"name": "cur", "seconds": )" + std::to_string(c.seconds) + R"(, "plays": )" +
                    std::to_string(c.plays) + "}");
        Ref<Armature> armature = build("piece");
        listen(*armature, "");
        armature->animation().play("cur");
        for (double step : c.steps)
            armature->advanceTime(step);
        EXPECT_THAT(takeTold(), ElementsAreArray(c.told));
        EXPECT_EQ(armature->animation().isPlaying(), c.told.empty() || c.told.back() != " complete");
    }
}

TEST_F(PlayingTest, ALabelStartedByAListenerBeginsAtItsStart)
{
    parseLabels(R"({"name": "in", "seconds": 0.1, "plays": 1}, )" + IDLE);
    Ref<Armature> armature = build("piece");
    listen(*armature, "piece");
    armature->display().once(Animation::COMPLETE, Callback([&] { armature->animation().play("idle"); }));
    armature->animation().play("in");
    armature->advanceTime(0.4);
    EXPECT_EQ(armature->animation().lastState()->name(), "idle");
    EXPECT_EQ(armature->animation().lastState()->currentTime(), 0);
    EXPECT_EQ(xOf(*armature), 5);
    armature->advanceTime(0.5);
    EXPECT_THAT(told, ElementsAre("piece complete", "piece loop"));
}

TEST_F(PlayingTest, PosesStandAtOnce)
{
    parseLabels(IDLE + ", " + BLAST);
    for (double cacheFrameRate : {0, 24}) {
        SCOPED_TRACE(cacheFrameRate);
        Ref<Armature> armature = build("piece", cacheFrameRate);
        Animation& animation = armature->animation();

        // As a piece goes through a pool.
        animation.play("blast");
        advance(*armature, {0.5, 0.6});
        EXPECT_EQ(armature->slots()[0].display()->alpha(), 0);
        EXPECT_EQ(xOf(*armature), 100);
        animation.reset();
        animation.play("idle");
        animation.stop();
        EXPECT_EQ(xOf(*armature), 5);
        EXPECT_EQ(armature->slots()[0].display()->alpha(), 1);

        // As a progress animation is driven.
        animation.play("blast");
        animation.stop();
        animation.lastState()->setCurrentTime(0.25 * animation.lastState()->totalTime());
        EXPECT_EQ(xOf(*armature), 25);
        animation.lastState()->setCurrentTime(7);
        EXPECT_EQ(xOf(*armature), 100);
    }
}

TEST_F(PlayingTest, StoppingAndGoingOn)
{
    parseLabels(IDLE + ", " + BLAST);
    Ref<Armature> armature = build("piece", 0);
    Animation& animation = armature->animation();

    animation.play();
    EXPECT_EQ(animation.lastState()->name(), "idle");
    animation.play("missing", 3);
    EXPECT_EQ(animation.lastState()->name(), "idle");
    EXPECT_FALSE(animation.has("missing"));

    animation.play("blast");
    advance(*armature, {0.25});
    animation.stop("idle");
    EXPECT_TRUE(animation.isPlaying());
    animation.stop("blast");
    advance(*armature, {0.25});
    EXPECT_EQ(xOf(*armature), 25);
    animation.play();
    advance(*armature, {0.25});
    EXPECT_EQ(xOf(*armature), 50);
    advance(*armature, {1});
    EXPECT_FALSE(animation.isPlaying());
    EXPECT_EQ(xOf(*armature), 100);
    animation.play();
    EXPECT_EQ(xOf(*armature), 0);

    animation.setTimeScale(2);
    advance(*armature, {0.25});
    EXPECT_EQ(xOf(*armature), 50);
}

TEST_F(PlayingTest, ListenersMayEndArmaturesAndChangeTheClock)
{
    parseLabels(R"({"name": "cur", "seconds": 0.1, "plays": 1})");
    SkeletalClock& clock = SkeletalClock::current();
    std::vector<Ref<Armature>> armatures;
    for (int i = 0; i < 11; ++i) {
        armatures.push_back(build("piece"));
        listen(*armatures.back(), std::to_string(i));
        armatures.back()->animation().play("cur");
        if (i < 10)
            clock.add(*armatures.back(), *armatures.back());
    }
    armatures[4]->display().addEventListener(Animation::COMPLETE, Callback([&] {
                                                 armatures[4]->dispose();
                                                 armatures[7]->dispose();
                                                 clock.remove(*armatures[6]);
                                                 clock.add(*armatures[10], *armatures[10]);
                                             }));
    clock.advanceTime(0.2);
    EXPECT_THAT(takeTold(), ElementsAre("0 complete", "1 complete", "2 complete", "3 complete", "4 complete",
                                        "5 complete", "8 complete", "9 complete"));
    clock.advanceTime(0.2);
    EXPECT_THAT(takeTold(), ElementsAre("10 complete"));
}

TEST_F(PlayingTest, TheClockTakesTheFramesTimeAndScalesIt)
{
    parseLabels(R"({"name": "cur", "seconds": 1, "plays": 1})");
    Ref<Armature> armature = build("piece");
    armature->animation().play("cur");
    SkeletalClock::current().add(*armature, *armature);
    SkeletalClock::current().setTimeScale(2);
    stage().addEventListener(Stage::ENTER_FRAME, Callback([] { SkeletalClock::current().advanceTime(); }));
    step(0.01);
    step(0.2);
    EXPECT_DOUBLE_EQ(armature->animation().lastState()->currentTime(), 0.42);
}

}
