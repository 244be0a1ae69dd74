#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

class UserAdventure;

// The boxes of quests with a prize for all of them.
class UserAdventures : public Disposable {
public:
    UserAdventure* takePrizeAdventure() const;
    void update(const Value& quests);
};

}
