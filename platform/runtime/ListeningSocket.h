#pragma once

#include <string>

namespace quenbrook {

// A free port of this machine that only programs on it reach. Whoever gets the handle answers there.
class ListeningSocket {
public:
    ListeningSocket();
    ~ListeningSocket();
    ListeningSocket(const ListeningSocket&) = delete;
    ListeningSocket& operator=(const ListeningSocket&) = delete;

    int handle() const { return socket; }
    // "127.0.0.1:40123"
    std::string address() const;

private:
    int socket;
};

}
