#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class Collection;

// What the player has gathered.
class UserCollections : public Disposable {
public:
    // Has every part, whatever the charges.
    bool isCompleteItems(const Collection& collection) const;
};

}
