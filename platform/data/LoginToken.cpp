#include "platform/data/LoginToken.h"

#include "platform/data/Digest.h"

namespace quenbrook {

std::string LoginToken::make(std::string_view network, std::string_view uid, std::string_view key)
{
    const std::string user(uid);
    return user + "." + Digest::seal(std::string(network) + "\n" + user, key);
}

std::optional<std::string> LoginToken::uidIn(std::string_view token, std::string_view network,
                                             std::string_view key)
{
    const size_t end = token.rfind('.');
    // Without a key anybody could make one.
    if (key.empty() || end == std::string_view::npos || end == 0)
        return std::nullopt;
    const std::string_view uid = token.substr(0, end);
    return make(network, uid, key) == token ? std::optional<std::string>(uid) : std::nullopt;
}

}
