/*
 * Chooses the output of a run, silent or on the device, and sets the volumes of channels and
 * output. Both setters clamp and store before they notify, because the overrides of
 * `onVolumeChanged` read the new value through `volume()`.
 */
#include "platform/sound/SoundOutput.h"

#include "platform/runtime/Runtime.h"
#include "platform/sound/DeviceOutput.h"
#include "platform/sound/SilentOutput.h"

#include <algorithm>

namespace quenbrook {

namespace {

PerRun<std::unique_ptr<SoundOutput>> output([]() -> std::unique_ptr<SoundOutput> {
    if (Runtime::current().facts().isSilent)
        return std::make_unique<SilentOutput>();
    return std::make_unique<DeviceOutput>();
});

}

SoundOutput& SoundOutput::current()
{
    return **output;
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
