/*
 * Measures how long the skeletal clock takes to advance many armatures that are attached to a
 * stage. The JSON set is parsed once, its pictures are matched with a small atlas, and each
 * armature built from it is played, put on the stage and added to the clock. All of that happens
 * before the timed loop, which does nothing but advance the clock.
 */
#include "platform/data/Json.h"
#include "platform/display/Display.h"
#include "platform/runtime/Runtime.h"
#include "platform/skeleton/ArmatureFactory.h"
#include "platform/skeleton/SkeletalClock.h"

#include <benchmark/benchmark.h>

namespace quenbrook {
namespace {

// Five pictures; all of them turn in "move", none in "rest".
const char* data = R"({"name": "set", "armature": [{"name": "piece",
    "bones": [{"name": "root"}, {"name": "a", "parent": 0}, {"name": "b", "parent": 0}, {"name": "c", "parent": 0},
              {"name": "d", "parent": 0}],
    "slots": [{"name": "1", "bone": 0, "pictures": [{"name": "p"}]}, {"name": "2", "bone": 1, "pictures": [{"name": "p"}]},
              {"name": "3", "bone": 2, "pictures": [{"name": "p"}]}, {"name": "4", "bone": 3, "pictures": [{"name": "p"}]},
              {"name": "5", "bone": 4, "pictures": [{"name": "p"}]}],
    "labels": [{"name": "rest", "seconds": 1, "plays": 0},
               {"name": "move", "seconds": 1, "plays": 0, "bones": {"0": {"turn": [[0, "linear", 0], [1, "linear", 6]]}}}]}]})";

// One frame of the skeletal clock with so many pieces on a running stage.
void advanceArmatures(benchmark::State& state, const char* label, double posesKept)
{
    Runtime runtime(std::make_unique<SteppedClock>(), Facts());
    Ref<Display> display = make<Display>(runtime);
    ArmatureFactory factory;
    factory.parse(*Json::parse(data));
    auto atlas = make<TextureAtlas>(Texture::fromColor(10, 10, 0));
    atlas->addRegion("p", {0, 0, 10, 10});
    // The names have to agree with the JSON: "set" is the name of the whole and "p" the picture of
    // all five slots.
    factory.addAtlas(atlas, "set");
    for (int i = 0; i < state.range(0); ++i) {
        Ref<Armature> armature = factory.buildArmature("piece");
        armature->setCacheFrameRate(posesKept);
        armature->animation().play(label);
        display->stage().addChild(armature->display());
        SkeletalClock::current().add(*armature, *armature);
    }
    for (auto _ : state)
        SkeletalClock::current().advanceTime(1.0 / 60);
    display->dispose();
}
BENCHMARK_CAPTURE(advanceArmatures, atRest, "rest", 24)->Arg(500)->Unit(benchmark::kMicrosecond);
// With 500 armatures of five pictures each, 2500 pictures turn. The next benchmark differs from
// this one only in the cache frame rate, 0 instead of 24, so comparing the two shows what that
// setting changes.
BENCHMARK_CAPTURE(advanceArmatures, moving, "move", 24)->Arg(500)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(advanceArmatures, movingWithoutKeptPoses, "move", 0)
    ->Arg(500)
    ->Unit(benchmark::kMicrosecond);

}
}
