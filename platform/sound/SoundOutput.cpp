#include "platform/sound/SoundOutput.h"

#include "platform/base/Run.h"
#include "platform/sound/SilentOutput.h"

#include <algorithm>

namespace quenbrook {

namespace {

PerRun<std::unique_ptr<SoundOutput>> output([]() -> std::unique_ptr<SoundOutput> {
    return std::make_unique<SilentOutput>();
});

}

SoundOutput& SoundOutput::current()
{
    return **output;
}

void SoundOutput::setCurrent(std::unique_ptr<SoundOutput> made)
{
    *output = std::move(made);
}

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
