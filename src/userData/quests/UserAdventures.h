#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"
#include "userData/quests/UserAdventure.h"

#include <vector>

namespace quenbrook {

// The boxes of quests with a prize for all of them.
class UserAdventures : public Disposable {
public:
    UserAdventure* takePrizeAdventure() const;
    // Those whose time runs, with or without those whose prize waits.
    std::vector<Ref<UserAdventure>> getActiveTimeAdventures(bool withHavePrize = true) const;
    void update(const Value& quests);
};

}
