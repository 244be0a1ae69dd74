#include "platform/sound/SilentOutput.h"
#include "platform/tween/Tween.h"
#include "tests/kit/AppTest.h"

namespace quenbrook {
namespace {

using SilentSound = AppTest;

TEST_F(SilentSound, TellsWhatWouldBeHeard)
{
    auto& output = static_cast<SilentOutput&>(SoundOutput::current());
    play(1);
    Ref<SoundChannel> music = output.play(make<Sound>("map_music", Bytes()), 10000, 0);
    tween(2).from(0).to(1).onUpdate(Callback([&](double volume) { music->setVolume(volume); })).start();
    play(1);
    EXPECT_GT(output.plays[0]->volume(), 0.5);
    EXPECT_LT(output.plays[0]->volume(), 1);
    play(1.1);
    music->stop();
    EXPECT_EQ(output.plays[0]->name, "map_music");
    EXPECT_EQ(output.plays[0]->volume(), 1);
    EXPECT_NEAR(output.plays[0]->startedAt, 1, 0.001);
    EXPECT_NEAR(output.plays[0]->stoppedAt.value_or(0), 3.1, 0.02);
}

}
}
