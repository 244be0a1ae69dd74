#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class FortuneWheelWindow2;

class FortuneWheelController : public Disposable {
public:
    // None, and nothing opens, for a player without a wheel.
    static FortuneWheelWindow2* showWindow();
};

}
