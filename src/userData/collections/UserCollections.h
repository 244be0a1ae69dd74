#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class Collection;

// What the player has gathered.
class UserCollections : public Disposable {
public:
    // Can be assembled: has every part and every charge.
    bool isComplete(const Collection& collection) const;
    bool isCompleteItems(const Collection& collection) const;
    bool isCompleteCharges(const Collection& collection) const;
    // Whether the portal of its land has grown enough.
    bool isEnableCollectionByPortalLevel(const Collection& collection) const;
    // Those that were assembled at least once.
    int getCollectedCount() const;

    // Only a complete one. The callback hears whether the server did it. If so, windows of new levels wait
    // until the caller lets them open.
    void createCollection(const Collection& collection, Callback<bool> callback = {});
};

}
