/*
 * Shares the mixer's one music stream among several channels. A track gets the stream unless an
 * audible one is playing; otherwise it waits in `unheard` until its volume is raised while the
 * stream is silent or free, or until the playing track is stopped. A track that gets the stream
 * starts from its beginning. The slot holds the playing channel strongly and the waiting ones
 * weakly, and a channel points back to the slot until it is stopped or the slot goes.
 */
#include "platform/sound/MusicSlot.h"

#include "platform/base/Run.h"
#include "platform/sound/SoundOutput.h"

#include <SDL_mixer.h>

#include <algorithm>

namespace quenbrook {

class MusicChannel : public SoundChannel {
public:
    MusicChannel(MusicSlot& slot, Ref<Sound> sound, Mix_Music* music, int loops, double volume)
        : slot(&slot), device(slot.device), sound(std::move(sound)), music(music), loops(loops)
    {
        setVolume(volume);
        // `setVolume` above already calls `onVolumeChanged`, which must not reach the slot before
        // the channel has been offered to it.
        isStarted = true;
    }
    // The body runs before the members go, so the device is still open and the bytes that the
    // decoder reads still exist.
    ~MusicChannel() override { Mix_FreeMusic(music); }

    void stop() override
    {
        // Cleared before the call, so a second stop does nothing.
        if (slot)
            std::exchange(slot, nullptr)->onStop(*this);
    }

    MusicSlot* slot;

private:
    friend class MusicSlot;

    void onVolumeChanged() override
    {
        if (slot && isStarted)
            slot->onVolumeChanged(*this);
    }

    std::shared_ptr<AudioDevice> device;
    Ref<Sound> sound;
    Mix_Music* music;
    int loops;
    bool isStarted = false;
};

MusicSlot::MusicSlot(std::shared_ptr<AudioDevice> device) : device(std::move(device)) {}

MusicSlot::~MusicSlot()
{
    // First, or the end of the one that plays would start another.
    for (const Weak<MusicChannel>& channel : std::exchange(unheard, {}))
        if (channel)
            channel->slot = nullptr;
    // The extra reference keeps the channel alive inside its own `stop`, while `onStop` empties
    // `playing`.
    if (playing)
        Ref<MusicChannel>(playing)->stop();
}

Ref<SoundChannel> MusicSlot::play(const Ref<Sound>& sound, int loops, double volume)
{
    const Bytes& file = sound->file();
    Mix_Music* music = Mix_LoadMUS_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1);
    if (!music) {
        logLine("music " + sound->name() + " can't be read: " + Mix_GetError());
        return nullptr;
    }
    Ref<MusicChannel> channel = make<MusicChannel>(*this, sound, music, loops, volume);
    offerTo(*channel);
    return channel;
}

void MusicSlot::setVolume(double volume)
{
    outputVolume = volume;
    applyVolume();
}

void MusicSlot::offerTo(MusicChannel& channel)
{
    // A track that has run out stays in `playing`; it is replaced without being put among the
    // waiting.
    if (playing && Mix_PlayingMusic()) {
        // The track's own volume decides, not the output's: with the output at 0 an audible track
        // still keeps the stream.
        if (playing->volume() > 0) {
            unheard.push_back(&channel);
            return;
        }
        unheard.push_back(playing);
    }
    playing = Ref<MusicChannel>(&channel);
    applyVolume();
    // One that plays already is ended by this.
    Mix_PlayMusic(channel.music, channel.loops == SoundOutput::ENDLESS ? -1 : channel.loops);
}

void MusicSlot::onVolumeChanged(MusicChannel& channel)
{
    if (playing == &channel)
        return applyVolume();
    // A track that ran out and was replaced is not in the list, so raising its volume does not
    // bring it back.
    bool isWaiting = std::erase(unheard, Weak<MusicChannel>(&channel)) > 0;
    if (!isWaiting)
        return;
    if (channel.volume() > 0)
        offerTo(channel);
    else
        unheard.push_back(&channel);
}

void MusicSlot::onStop(MusicChannel& channel)
{
    // Dead links go as well, because the search below follows each one without a check.
    std::erase_if(unheard, [&](const Weak<MusicChannel>& other) { return !other || other == &channel; });
    if (playing != &channel)
        return;
    Mix_HaltMusic();
    playing = nullptr;
    auto next = std::find_if(unheard.begin(), unheard.end(),
                             [](const Weak<MusicChannel>& other) { return other->volume() > 0; });
    if (next == unheard.end())
        return;
    Ref<MusicChannel> heard(next->get());
    unheard.erase(next);
    offerTo(*heard);
}

void MusicSlot::applyVolume()
{
    if (playing)
        Mix_VolumeMusic(AudioDevice::levelOf(playing->volume() * outputVolume));
}

}
