#pragma once

#include "platform/base/Value.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace quenbrook::server {

class ChannelServer;

// What an action tells other players, at once, in the form of a reply. It goes out when all that the action
// changed is kept, and not at all when the action is refused.
class News {
public:
    void tell(const std::string& channel, const Value& message);
    void tellCommunity(int64_t community, const Value& message)
    {
        tell(communityChannel(community), message);
    }
    void tellPlayer(int64_t player, const Value& message);
    // A player hears no more of a channel, and nothing of what is told after this.
    void dismiss(int64_t player, const std::string& channel);

    void forget() { letters.clear(); }
    void sendBy(ChannelServer& server) const;

    static std::string communityChannel(int64_t community) { return "cmmnt_" + std::to_string(community); }

private:
    std::vector<std::function<void(ChannelServer&)>> letters;
};

}
