/*
 * Sends long sounds to the single music slot and gives each short one a free mixer channel.
 * `effects` is indexed by the mixer's channel number, and a place keeps its last channel object
 * after the sound has ended. A channel governs its number only while its `output` is set; stopping
 * it or giving the number to another sound clears that.
 */
#include "platform/sound/DeviceOutput.h"

#include <SDL_mixer.h>

namespace quenbrook {

class EffectChannel : public SoundChannel {
public:
    EffectChannel(DeviceOutput& output, Sound& sound, int number, double volume)
        : output(&output), sound(&sound), number(number)
    {
        setVolume(volume);
    }

    void stop() override
    {
        if (output)
            Mix_HaltChannel(number);
        output = nullptr;
    }

    void onVolumeChanged() override
    {
        if (output)
            Mix_Volume(number, AudioDevice::levelOf(volume() * output->volume()));
    }

    // None when another sound took the place.
    DeviceOutput* output;

private:
    // The mixer plays from the chunk kept in the sound, which therefore has to stay alive.
    Ref<Sound> sound;
    int number;
};

DeviceOutput::DeviceOutput()
    : device(AudioDevice::open()), music(device), effects(AudioDevice::EFFECT_CHANNELS)
{
}

DeviceOutput::~DeviceOutput()
{
    // Channels may be held elsewhere and outlive the output; stopping them clears their pointers
    // to it.
    for (const Ref<EffectChannel>& effect : effects)
        if (effect)
            effect->stop();
}

Ref<SoundChannel> DeviceOutput::play(const Ref<Sound>& sound, int loops, double volume)
{
    if (!device || !sound || loops <= 0)
        return nullptr;
    return sound->isStreamed() ? music.play(sound, loops, volume) : playEffect(*sound, loops, volume);
}

Ref<SoundChannel> DeviceOutput::playEffect(Sound& sound, int loops, double volume)
{
    EffectSamples* samples = EffectSamples::of(sound, device);
    // -1 asks among all channels; the answer is negative when all of them are busy.
    int number = Mix_GroupAvailable(-1);
    if (!samples || number < 0)
        return nullptr;
    Ref<EffectChannel>& place = effects[static_cast<size_t>(number)];
    // Otherwise the old holder could still stop or turn down the sound that now gets its number.
    if (place)
        place->output = nullptr;
    // Sets the volume, so that the start is not too loud.
    place = make<EffectChannel>(*this, sound, number, volume);
    // The mixer counts the repeats after the first pass: 3 loops are passed as 2.
    Mix_PlayChannel(number, samples->chunk, loops == ENDLESS ? -1 : loops - 1);
    return place;
}

void DeviceOutput::onVolumeChanged()
{
    music.setVolume(volume());
    for (const Ref<EffectChannel>& effect : effects)
        if (effect)
            effect->onVolumeChanged();
}

}
