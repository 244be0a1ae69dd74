#pragma once

#include "platform/sound/SoundOutput.h"

#include <optional>
#include <string>
#include <vector>

namespace quenbrook {

// What was played into nothing. Its volume is the present one.
class SilentChannel : public SoundChannel {
public:
    SilentChannel(std::string name, int loops, double volume);

    void stop() override;

    const std::string name;
    const int loops;
    // Seconds since the start of the run.
    const double startedAt;
    std::optional<double> stoppedAt;
};

// Remembers what would be heard: for tests and silent runs.
class SilentOutput : public SoundOutput {
public:
    Ref<SoundChannel> play(const Ref<Sound>& sound, int loops = 1, double volume = 1) override;

    std::vector<Ref<SilentChannel>> plays;
};

}
