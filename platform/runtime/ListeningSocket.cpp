/*
 * Opens a TCP socket on the loopback address and keeps it listening until the object ends.
 */
#include "platform/runtime/ListeningSocket.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

namespace quenbrook {

ListeningSocket::ListeningSocket() : socket(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0))
{
    sockaddr_in place = {};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    // The port is still 0 here, which makes the system choose a free one; `address` asks for it
    // afterwards.
    if (bind(socket, reinterpret_cast<sockaddr*>(&place), sizeof place) == 0 &&
        listen(socket, SOMAXCONN) == 0)
        return;
    // A constructor that throws gets no destructor call, so the socket is closed here.
    close(socket);
    throw std::runtime_error("this machine has no free port");
}

ListeningSocket::~ListeningSocket()
{
    close(socket);
}

std::string ListeningSocket::address() const
{
    sockaddr_in place = {};
    socklen_t size = sizeof place;
    getsockname(socket, reinterpret_cast<sockaddr*>(&place), &size);
    return "127.0.0.1:" + std::to_string(ntohs(place.sin_port));
}

}
