#pragma once

#include "platform/sound/MusicSlot.h"
#include "platform/sound/SoundOutput.h"

#include <vector>

namespace quenbrook {

class EffectChannel;

// Sounds on the system's audio device. Without one nothing plays and nothing fails.
class DeviceOutput : public SoundOutput {
public:
    DeviceOutput();
    ~DeviceOutput() override;

    Ref<SoundChannel> play(const Ref<Sound>& sound, int loops = 1, double volume = 1) override;

private:
    friend class EffectChannel;

    Ref<SoundChannel> playEffect(Sound& sound, int loops, double volume);
    void onVolumeChanged() override;

    std::shared_ptr<AudioDevice> device;
    MusicSlot music;
    // By the mixing library's number: the last that played there.
    std::vector<Ref<EffectChannel>> effects;
};

}
