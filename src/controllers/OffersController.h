#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class UserMap;

class OffersController : public Disposable {
public:
    static void startTimer();
    // Offers wait until the player rests.
    static void resetIdleTime();
    // Opens what begins with this level of the player.
    void showOfferOnLevel(int level);
    void onStart();
    void checkOnStart();
    // Opens what belongs to the return from a level; the map is none before the first one.
    void onToArea(UserMap* lastUserMap, bool wasWin);
    // After several losses in a row it opens an offer and answers true.
    bool onLose(UserMap* lastUserMap, Callback<> onClose = {});
};

}
