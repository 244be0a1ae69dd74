#pragma once

#include "social/request/Query.h"

namespace quenbrook {

// A request of `Queries` with what the player sees meanwhile. Locks and busy screen go before the caller
// hears of the reply.
struct ServerRequest {
    enum class Loader { NONE, MOBILE, ALWAYS };
    using OnReply = Callback<const Value&>;

    // The usual one: the player's touches wait for the reply.
    static void ask(std::string action, Value get, OnReply onComplete, Loader loader = Loader::NONE);

    // The reply has changed the player's state when the caller hears of it.
    void send(OnReply onComplete = {}) const;
    // The player's state is as it was: whoever wants the change later hands the reply to `AMF::changeUser`.
    void sendRaw(OnReply onComplete) const;
    // Nobody looks at what comes back.
    void tell() const;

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
    // The reply is an archive.
    bool isZipped = false;

private:
    void request(QueryWrapper::OnReply onComplete) const;
};

}
