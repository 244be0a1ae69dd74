#include "server/channels/News.h"

#include "platform/data/Amf3.h"
#include "server/channels/ChannelServer.h"

namespace quenbrook::server {

void News::tell(const std::string& channel, const Value& message)
{
    letters.push_back(
        [channel, bytes = Amf3::encode(message)](ChannelServer& server) { server.tell(channel, bytes); });
}

void News::tellPlayer(int64_t player, const Value& message)
{
    letters.push_back(
        [player, bytes = Amf3::encode(message)](ChannelServer& server) { server.tellPlayer(player, bytes); });
}

void News::dismiss(int64_t player, const std::string& channel)
{
    letters.push_back([player, channel](ChannelServer& server) { server.dismiss(player, channel); });
}

void News::sendBy(ChannelServer& server) const
{
    for (const auto& letter : letters)
        letter(server);
}

}
