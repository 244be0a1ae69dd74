#pragma once

#include "platform/base/Ref.h"

namespace quenbrook {

// One sound that plays. A channel made by itself is idle: it stands where nothing has played yet.
class SoundChannel : public Counted {
public:
    virtual void stop() {}

    // 0 to 1.
    double volume() const { return ownVolume; }
    void setVolume(double volume);

protected:
    virtual void onVolumeChanged() {}

private:
    double ownVolume = 1;
};

}
