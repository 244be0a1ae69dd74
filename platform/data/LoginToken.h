#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace quenbrook {

// What a network's stand-in gives to who logged in: it names the user, and only who has the network's key can
// make one.
struct LoginToken {
    static std::string make(std::string_view network, std::string_view uid, std::string_view key);
    // None for a token that this network never gave.
    static std::optional<std::string> uidIn(std::string_view token, std::string_view network,
                                            std::string_view key);
};

}
