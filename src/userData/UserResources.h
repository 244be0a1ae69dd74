#pragma once

#include "platform/base/Value.h"

namespace quenbrook {

// The currencies as the account states them. What the game shows and spends are the counts of their items.
struct UserResources {
    void update(const Value& user)
    {
        if (user["coins1"].isPresent())
            money1 = user["coins1"].toInt();
        if (user["coins2"].isPresent())
            money2 = user["coins2"].toInt();
    }

    int money1 = 0;
    int money2 = 0;
};

}
