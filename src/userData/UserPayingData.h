#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

namespace quenbrook {

// When the player paid last, and what the server's notice of a payment leads to.
class UserPayingData : public Counted {
public:
    // The whole reply.
    void update(const Value& reply);
    // Shows what came while the game was loading.
    void onGameLoad();

    bool isPaying() const { return lastPayingTime > 0; }
    uint32_t getLastPayingTime() const { return lastPayingTime; }

private:
    void payment(const Value& reply);

    uint32_t lastPayingTime = 0;
};

}
