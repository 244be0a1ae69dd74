/*
 * Runs a delayed callback once, guarded, after the entry has ended.
 */
#include "platform/tween/CallEntry.h"

#include "platform/base/Run.h"
#include "platform/tween/TweenEngine.h"

namespace quenbrook::tweens {

void CallEntry::complete()
{
    // Taken out first, because `end` calls `letGo`, which would drop it.
    Callback<> due = std::exchange(callback, {});
    end();
    guarded([&] { due(); });
}

void CallEntry::startAfterFrames(int frames)
{
    // `start` is bypassed here, so the entry is made pending by hand.
    state = WAITING;
    TweenEngine::current().callAfterFrames(*this, frames);
}

}
