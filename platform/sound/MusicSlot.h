#pragma once

#include "platform/sound/AudioDevice.h"
#include "platform/sound/SoundChannel.h"

#include <vector>

namespace quenbrook {

class MusicChannel;

// The mixing library streams one track at a time, the game may run two: a silent one keeps the program
// awake for ever. A silent track gives way to any other and goes on unheard.
class MusicSlot {
public:
    explicit MusicSlot(std::shared_ptr<AudioDevice> device);
    ~MusicSlot();

    Ref<SoundChannel> play(const Ref<Sound>& sound, int loops, double volume);
    // Volume of the whole output.
    void setVolume(double volume);

private:
    friend class MusicChannel;

    void offerTo(MusicChannel& channel);
    void onVolumeChanged(MusicChannel& channel);
    void onStop(MusicChannel& channel);
    void applyVolume();

    std::shared_ptr<AudioDevice> device;
    Ref<MusicChannel> playing;
    // Nobody can make a track heard whose channel is gone.
    std::vector<Weak<MusicChannel>> unheard;
    double outputVolume = 1;
};

}
