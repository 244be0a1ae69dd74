#pragma once

#include "platform/base/Disposable.h"
#include "platform/tween/TweenHandle.h"

#include <array>

namespace quenbrook {

class Clip;
class DisplayObject;
class UserOfferWF;

// Five segments around the wheel's button, which fill while the next free spin comes nearer.
class FreeSpinRing : public Disposable {
public:
    // In the wheel's centre.
    FreeSpinRing(const Clip& center, UserOfferWF& offer);
    ~FreeSpinRing() override;

    void update();
    // Runs back to the beginning; updates wait for its end.
    void empty();

private:
    static constexpr int SEGMENTS = 5;

    Ref<UserOfferWF> offer;
    std::array<Ref<DisplayObject>, SEGMENTS> masks;
    TweenHandle emptying;
};

}
