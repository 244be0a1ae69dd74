#pragma once

#include "platform/runtime/ChildProcess.h"
#include "platform/runtime/ListeningSocket.h"
#include "platform/runtime/ShiftedClock.h"

#include <chrono>
#include <optional>

namespace quenbrook {

struct Facts;

// The game's own server on this machine. The game holds its sockets: requests that come while the server
// isn't there wait for the next one.
class LocalServer {
public:
    // Does nothing when the facts name a server already.
    explicit LocalServer(Facts& facts);

    // Starts it again when it has ended.
    void keepRunning();

private:
    void start();

    const Facts& facts;
    // Another one than the machine's.
    std::optional<ShiftedClock> calendar;
    std::optional<ListeningSocket> socket;
    std::optional<ListeningSocket> channelSocket;
    std::optional<ChildProcess> process;
    std::chrono::steady_clock::time_point started;
};

}
