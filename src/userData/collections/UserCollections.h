#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Collection;

// What the player has gathered.
class UserCollections : public Disposable {
public:
    // Can be assembled.
    bool isComplete(const Collection& collection) const;
    // Has every part, whatever the charges.
    bool isCompleteItems(const Collection& collection) const;
};

}
