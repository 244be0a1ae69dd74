#pragma once

#include "platform/base/Value.h"

namespace quenbrook {

// Why a request or an action of the social layer failed.
struct SocialError {
    static constexpr auto SOCIAL_NETWORK_ERROR = "socialnetwork_error";
    static constexpr auto NETWORKING_ERROR = "networking_error";
    static constexpr auto UNKNOWN_ERROR = "unknown_error";

    std::string toText() const { return "Error: " + type + "  Object: " + object.toText(); }

    std::string type;
    Value object = {};
    // The player will be asked to send it again, so that an answer may still come.
    bool isRepeatable = false;
};

}
