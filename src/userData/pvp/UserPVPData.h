#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// The player's league and fights.
class UserPVPData : public Disposable {
public:
    bool isEnabledByLevel() const;
    int getTimeLeft() const;
    int getTimeLeftForFreeGame() const;
    int getEnterItemCount() const;
    void startPVPGame();
    void getReward(Callback<> onClose);
    void update(const Value& user);
    bool hasCoinsForPlay() const;
    void joinRoom(Callback<> onJoined);
};

}
