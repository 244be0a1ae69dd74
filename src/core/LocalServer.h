#pragma once

#include "platform/runtime/ChildProcess.h"

#include <optional>

namespace quenbrook {

struct Facts;

// The game's own server on this machine. It runs as long as the game.
class LocalServer {
public:
    // Does nothing when the facts name a server already.
    explicit LocalServer(Facts& facts);

private:
    std::optional<ChildProcess> process;
};

}
