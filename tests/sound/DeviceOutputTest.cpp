#include "platform/sound/DeviceOutput.h"

#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <chrono>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <thread>

namespace quenbrook {
namespace {

constexpr double SECOND = 44100;

Bytes tone(double seconds)
{
    auto samples = static_cast<uint32_t>(seconds * SECOND);
    Bytes file;
    auto put = [&](std::string_view text, uint32_t number, int size) {
        file.insert(file.end(), text.begin(), text.end());
        for (int i = 0; i < size; ++i)
            file.push_back(static_cast<uint8_t>(number >> (8 * i)));
    };
    put("RIFF", 36 + 2 * samples, 4);
    put("WAVEfmt ", 16, 4);
    put("", 1, 2);
    put("", 1, 2);
    put("", 44100, 4);
    put("", 88200, 4);
    put("", 2, 2);
    put("", 16, 2);
    put("data", 2 * samples, 4);
    for (uint32_t i = 0; i < samples; ++i)
        put("", static_cast<uint32_t>(static_cast<int>(8000 * std::sin(i * 0.0628))), 2);
    return file;
}

// Listens to what goes to the device, left side only.
class Listener {
public:
    Listener() { Mix_SetPostMix(&Listener::hear, this); }
    ~Listener() { Mix_SetPostMix(nullptr, nullptr); }

    std::vector<int> listen(double seconds)
    {
        std::unique_lock lock(mutex);
        samples.clear();
        while (samples.size() < static_cast<size_t>(seconds * SECOND)) {
            lock.unlock();
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            lock.lock();
        }
        return samples;
    }
    int loudness(double seconds = 0.1)
    {
        int loudest = 0;
        for (int sample : listen(seconds))
            loudest = std::max(loudest, std::abs(sample));
        return loudest;
    }

private:
    static void hear(void* self, Uint8* stream, int size)
    {
        auto& listener = *static_cast<Listener*>(self);
        std::lock_guard lock(listener.mutex);
        for (int i = 0; i < size / 4; ++i)
            listener.samples.push_back(reinterpret_cast<int16_t*>(stream)[2 * i]);
    }

    std::mutex mutex;
    std::vector<int> samples;
};

TEST(DeviceSound, GivesNoneWhenAllChannelsAreTaken)
{
    DeviceOutput output;
    Ref<Sound> click = make<Sound>("click", tone(0.5));
    int played = 0;
    for (int i = 0; i < 40; ++i)
        played += output.play(click) ? 1 : 0;
    EXPECT_EQ(played, 32);
    Listener listener;
    listener.listen(0.6);
    Ref<SoundChannel> later = output.play(click, 1, 0.5);
    ASSERT_TRUE(later);
    EXPECT_NEAR(listener.loudness(), 4000, 100);
    later->stop();
    later->stop();

    make<SoundChannel>()->stop();
    EXPECT_FALSE(output.play(make<Sound>("broken", Bytes(300, 7))));
    EXPECT_FALSE(output.play(nullptr));
}

TEST(DeviceSound, LoopsWithoutAJoin)
{
    std::ifstream in(PROJECT_ROOT "/tests/sound/tone.mp3", std::ios::binary);
    Bytes file(std::istreambuf_iterator<char>(in), {});
    DeviceOutput output;
    Listener listener;
    Ref<SoundChannel> loop = output.play(make<Sound>("tone", file), 10000);
    ASSERT_TRUE(loop);
    std::vector<int> heard = listener.listen(1.2);
    // A sine of 100 samples a wave, half a second long.
    size_t start = heard.size() - static_cast<size_t>(1.1 * SECOND);
    int largest = 0;
    for (size_t i = start + 100; i < heard.size(); ++i)
        largest = std::max(largest, std::abs(heard[i] - heard[i - 100]));
    EXPECT_LT(largest, 400);
    EXPECT_GT(listener.loudness(), 15000);
    loop->stop();
    EXPECT_EQ(listener.loudness(), 0);
}

TEST(DeviceSound, ASilentTrackGivesWayToMusic)
{
    DeviceOutput output;
    Listener listener;
    Ref<Sound> track = make<Sound>("map_music", tone(3));
    ASSERT_TRUE(track->isStreamed());
    Ref<SoundChannel> keepAlive = output.play(track, SoundOutput::ENDLESS, 0);
    Ref<SoundChannel> music = output.play(track, 10000, 0);
    EXPECT_EQ(listener.loudness(), 0);
    music->setVolume(1);
    EXPECT_NEAR(listener.loudness(), 8000, 200);

    Ref<SoundChannel> another = output.play(track, SoundOutput::ENDLESS, 0);
    EXPECT_NEAR(listener.loudness(), 8000, 200);
    output.setVolume(0.5);
    EXPECT_NEAR(listener.loudness(), 4000, 100);
    music->stop();
    EXPECT_EQ(listener.loudness(), 0);
    keepAlive->setVolume(1);
    EXPECT_NEAR(listener.loudness(), 4000, 100);
}

TEST(DeviceSound, TracksMayOutliveTheOutput)
{
    Ref<SoundChannel> playing, waiting;
    {
        DeviceOutput output;
        Ref<Sound> track = make<Sound>("map_music", tone(3));
        playing = output.play(track, SoundOutput::ENDLESS);
        waiting = output.play(track, SoundOutput::ENDLESS);
    }
    for (const Ref<SoundChannel>& channel : {playing, waiting}) {
        channel->setVolume(0.5);
        channel->stop();
    }
}

}
}
