#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

#include <map>

namespace quenbrook {

class Friend;

// How often the player or a friend has won each map.
class UserMapStats : public Disposable {
public:
    // The player's own without a friend.
    explicit UserMapStats(Friend* owner = nullptr);
    ~UserMapStats() override;

    void update(const Value& wins);

    int getWinCountOnMap(int mapId) const;
    Friend* getFriend() const { return owner.get(); }

private:
    Weak<Friend> owner;
    // By map id.
    std::map<int, int> wins;
};

}
