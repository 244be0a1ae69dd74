/*
 * Opens SDL's audio with its mixer and decodes whole sound files into chunks for it.
 * `EffectSamples::of` keeps the decoded chunk in the sound, so later plays reuse it. Each chunk's
 * holder also shares the device, which keeps the mixer open until the chunk is freed.
 */
#include "platform/sound/AudioDevice.h"

#include "platform/base/Run.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <cmath>

namespace quenbrook {

std::shared_ptr<AudioDevice> AudioDevice::open()
{
    constexpr int FREQUENCY = 44100, CHANNELS = 2, SAMPLES_AT_ONCE = 1024;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        logLine(std::string("no sound: ") + SDL_GetError());
        return nullptr;
    }
    if (Mix_OpenAudio(FREQUENCY, MIX_DEFAULT_FORMAT, CHANNELS, SAMPLES_AT_ONCE) != 0) {
        logLine(std::string("no sound: ") + Mix_GetError());
        // There is no `AudioDevice` yet whose destructor would undo the init above.
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return nullptr;
    }
    // Otherwise the first sound of the game waits for the decoder to be loaded.
    Mix_Init(MIX_INIT_MP3);
    Mix_AllocateChannels(EFFECT_CHANNELS);
    return std::shared_ptr<AudioDevice>(new AudioDevice);
}

AudioDevice::~AudioDevice()
{
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

int AudioDevice::levelOf(double volume)
{
    // The mixer counts from 0 to 128, so 0.5 becomes 64.
    return static_cast<int>(std::lround(volume * MIX_MAX_VOLUME));
}

EffectSamples* EffectSamples::of(Sound& sound, const std::shared_ptr<AudioDevice>& device)
{
    if (!sound.decoded) {
        const Bytes& file = sound.file();
        // The last 1 lets the mixer close the stream, also when loading fails.
        Mix_Chunk* chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1);
        if (!chunk) {
            logLine("sound " + sound.name() + " can't be read: " + Mix_GetError());
            return nullptr;
        }
        sound.decoded.reset(new EffectSamples(chunk, device));
    }
    // Holds only as long as nothing but this method fills `decoded`.
    return static_cast<EffectSamples*>(sound.decoded.get());
}

EffectSamples::~EffectSamples()
{
    // Runs before the member `device` is released, so the mixer is still open here.
    Mix_FreeChunk(chunk);
}

}
