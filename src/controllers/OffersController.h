#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class OffersController : public Disposable {
public:
    static void startTimer();
    // Offers wait until the player rests.
    static void resetIdleTime();
    // Opens what begins with this level of the player.
    void showOfferOnLevel(int level);
    void onStart();
    void checkOnStart();
};

}
