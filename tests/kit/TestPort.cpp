/*
 * Reserves a port by binding a loopback socket that never listens. The port is left at 0 in the
 * address, so the system picks a free one, and number() asks the socket which it was. Closing the
 * socket gives it back.
 */
#include "tests/kit/TestPort.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace quenbrook {

TestPort::TestPort() : socket(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0))
{
    // A server may listen beside it.
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in place = {};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    bind(socket, reinterpret_cast<sockaddr*>(&place), sizeof place);
}

TestPort::~TestPort()
{
    close(socket);
}

int TestPort::number() const
{
    sockaddr_in place = {};
    socklen_t size = sizeof place;
    getsockname(socket, reinterpret_cast<sockaddr*>(&place), &size);
    return ntohs(place.sin_port);
}

}
