/*
 * A delayed call is an entry that lasts as long as its delay. Its callback is used up by
 * completing, or dropped unheard when the entry is stopped.
 */
#pragma once

#include "platform/base/Callback.h"
#include "platform/tween/Entry.h"

namespace quenbrook::tweens {

class CallEntry : public Entry {
public:
    CallEntry(double seconds, Callback<> callback, bool isRealTime = false) : callback(std::move(callback))
    {
        /* Seconds below 0 become 0. */
        setDelay(seconds);
        inRealTime = isRealTime;
    }

    void startAfterFrames(int frames);

    Microseconds length() const override { return delay; }
    bool isForgotten() const override { return !callback; }

protected:
    void complete() override;
    /* The closure dies with the local, when the member is already empty. */
    void letGo() override { auto dropped = std::exchange(callback, {}); }

private:
    Callback<> callback;
};

inline Ref<Entry> newCall(double seconds, Callback<> callback)
{
    return Ref<Entry>::adopt(new CallEntry(seconds, std::move(callback)));
}

}
