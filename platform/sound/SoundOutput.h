#pragma once

#include "platform/sound/Sound.h"
#include "platform/sound/SoundChannel.h"

namespace quenbrook {

// Where all sounds are heard.
class SoundOutput {
public:
    static constexpr int ENDLESS = 2147483647;

    virtual ~SoundOutput() = default;

    // Of the present run: the audio device, or a `SilentOutput` in silent runs.
    static SoundOutput& current();

    // From the beginning, `loops` times in a row. None when all channels are taken or the file is broken.
    virtual Ref<SoundChannel> play(const Ref<Sound>& sound, int loops = 1, double volume = 1) = 0;

    // Over all channels, 0 to 1.
    double volume() const { return ownVolume; }
    void setVolume(double volume);

protected:
    virtual void onVolumeChanged() {}

private:
    double ownVolume = 1;
};

}
