#include "platform/sound/SoundOutput.h"

#include <algorithm>

namespace quenbrook {

void SoundChannel::setVolume(double volume)
{
    ownVolume = std::clamp(volume, 0.0, 1.0);
    onVolumeChanged();
}

void SoundOutput::setVolume(double volume)
{
    ownVolume = std::clamp(volume, 0.0, 1.0);
    onVolumeChanged();
}

}
