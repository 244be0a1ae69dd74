/*
 * Joins several endings into one: copies of the callback share a counter, and the call that brings
 * it to zero runs onComplete.
 */
#include "game/canvas/GameFieldAnimation.h"

#include <memory>

namespace quenbrook {

Callback<> GameFieldAnimation::afterAll(size_t count, Callback<> onComplete)
{
    return Callback([left = std::make_shared<size_t>(count), onComplete = std::move(onComplete)] {
        if (--*left == 0)
            onComplete();
    });
}

}
