#pragma once

#include "platform/sound/Sound.h"

#include <memory>

struct Mix_Chunk;
typedef struct _Mix_Music Mix_Music;

namespace quenbrook {

// The opened device. Whatever the mixing library made must be freed before it closes, so all of that holds
// the device.
class AudioDevice {
public:
    static constexpr int EFFECT_CHANNELS = 32;

    // None when this system has no sound.
    static std::shared_ptr<AudioDevice> open();
    AudioDevice(const AudioDevice&) = delete;
    AudioDevice& operator=(const AudioDevice&) = delete;
    ~AudioDevice();

    static int levelOf(double volume);

private:
    AudioDevice() = default;
};

// An effect, decoded as a whole.
class EffectSamples : public Sound::Decoded {
public:
    // None for a broken file.
    static EffectSamples* of(Sound& sound, const std::shared_ptr<AudioDevice>& device);
    ~EffectSamples() override;

    Mix_Chunk* const chunk;

private:
    EffectSamples(Mix_Chunk* chunk, std::shared_ptr<AudioDevice> device)
        : chunk(chunk), device(std::move(device))
    {
    }

    std::shared_ptr<AudioDevice> device;
};

}
