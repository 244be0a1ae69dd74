/*
 * Wraps a callback in a `CallEntry`, starts it and returns a handle to it.
 */
#include "platform/tween/DelayedCalls.h"

#include "platform/base/Run.h"
#include "platform/tween/CallEntry.h"
#include "platform/tween/TweenEngine.h"

namespace quenbrook {

TweenHandle after(double seconds, Callback<> callback)
{
    Ref<tweens::Entry> entry = tweens::newCall(seconds, std::move(callback));
    entry->start();
    return TweenHandle(entry);
}

TweenHandle afterRealTime(double seconds, Callback<> callback)
{
    // Planned on the scaled clock: at a time scale of 2, 3 real seconds become 6. The `true` below
    // marks the entry as one in real time.
    double stretched = seconds * TweenEngine::current().timeScale();
    auto entry = Ref<tweens::Entry>::adopt(new tweens::CallEntry(stretched, std::move(callback), true));
    entry->start();
    return TweenHandle(entry);
}

TweenHandle afterFrames(int frames, Callback<> callback)
{
    if (frames <= 0) {
        guarded([&] { callback(); });
        // The callback has already run, so the handle is empty.
        return {};
    }
    auto entry = Ref<tweens::CallEntry>::adopt(new tweens::CallEntry(0, std::move(callback)));
    entry->startAfterFrames(frames);
    return TweenHandle(entry);
}

}
