#pragma once

#include "platform/base/Value.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <thread>

namespace quenbrook::server {

// Tells clients news that they didn't ask for. A client keeps a connection open and subscribes to channels,
// one line each: "subscribe cmmnt_12". Its own channel tells who it is, since nobody else knows that name;
// which others it may hear depends on that. On the same port a client asks beforehand whether it may connect.
//
// It runs on a thread of its own.
class ChannelServer {
public:
    // Asked on that thread.
    struct Gate {
        // Whose own channel this is, or 0.
        std::function<int64_t(const std::string& channel)> ownerOf;
        // What a player is told first on a channel; none for one that he may not hear.
        std::function<Value(int64_t player, const std::string& channel)> welcome;
    };

    // Port 0 takes any free one. An error when it can't be had.
    ChannelServer(Gate gate, const std::string& host, int port);
    // On a socket that whoever started the program holds open beyond its end.
    ChannelServer(Gate gate, int listeningSocket);
    ~ChannelServer();

    int port() const;

    // From any thread, in the order of the calls
    void tell(const std::string& channel, Bytes message);
    void tellPlayer(int64_t player, Bytes message);
    // The player hears no more of it.
    void dismiss(int64_t player, const std::string& channel);

private:
    class Hub;
    class Client;

    void run();

    std::unique_ptr<Hub> hub;
    std::thread thread;
};

}
