#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class OffersController : public Disposable {
public:
    static void startTimer();
    // Offers wait until the player rests.
    static void resetIdleTime();
    void onStart();
    void checkOnStart();
};

}
