#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

// Messages and notices of the player's community.
class UserChat : public Disposable {
public:
    bool haveNewInvitesRequests() const;
    void update(const Value& global);
    void updateNotices(const Value& notices);
};

}
