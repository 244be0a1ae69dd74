/*
 * Records every accepted play as a channel with its start and stop moments, and makes no sound.
 */
#include "platform/sound/SilentOutput.h"

#include "platform/runtime/Clock.h"

namespace quenbrook {

namespace {

double now()
{
    return static_cast<double>(Clock::current().microseconds()) * 1e-6;
}

}

SilentChannel::SilentChannel(std::string name, int loops, double volume)
    : name(std::move(name)), loops(loops), startedAt(now())
{
    setVolume(volume);
}

void SilentChannel::stop()
{
    // The first stop counts; a second one must not move the moment.
    if (!stoppedAt)
        stoppedAt = now();
}

Ref<SoundChannel> SilentOutput::play(const Ref<Sound>& sound, int loops, double volume)
{
    if (!sound || loops <= 0)
        return nullptr;
    // The list and the caller share one channel, so later changes by the caller show in `plays`.
    return plays.emplace_back(make<SilentChannel>(sound->name(), loops, volume));
}

}
