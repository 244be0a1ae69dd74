#pragma once

#include "social/request/Query.h"

namespace quenbrook {

// A request of `Queries` with what the player sees meanwhile. Locks and busy screen go before the caller
// hears of the reply.
struct ServerRequest {
    enum class Loader { NONE, MOBILE, ALWAYS };
    using OnReply = QueryWrapper::OnReply;
    using OnDecoded = Callback<const Value&>;

    // The usual one: the player's touches wait for the reply.
    static void ask(std::string action, Value get, OnReply onComplete, Loader loader = Loader::NONE);

    // With the reply as it came: the caller decodes it as it needs.
    void send(OnReply onComplete = {}) const;
    // With the player's state changed by it already.
    void sendDecoded(OnDecoded onComplete = {}) const;

    std::string action;
    Value get = Value::record();
    Value post = Value::record();
    bool lock = false;
    Loader loader = Loader::NONE;
    // Nobody is told when it fails.
    bool isQuiet = false;
    int idleTimeout = 0;
    // Another script of the server instead of an action.
    bool isPath = false;
};

}
