#pragma once

#include "platform/base/Promise.h"
#include "platform/tween/Timeline.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

// Plays a tween or a timeline and tells when it is over. It ends with its owner; then nobody hears of it.
//
//     play(this, tween(chest, 0.5).alpha(1)).then(Callback(this, &Window::openChest));
template <typename Step>
Promise<> play(Disposable* owner, Step&& step)
{
    Deferred<> played;
    step.owner(owner).onComplete(Callback([played] { played.resolve(); })).start();
    return played.promise();
}

}
