#include "server/http/Connection.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>

namespace quenbrook::server {

namespace {

using namespace std::chrono_literals;

constexpr auto PAUSE_BETWEEN_REQUESTS = 1s;
constexpr auto LONGEST_REQUEST = 10s;
constexpr auto LONGEST_REPLY = 60s;
constexpr size_t MOST_OF_AN_ADDRESS = 100;
// Of the largest body, with whatever stands before it.
constexpr size_t LARGEST_REQUEST = (1 << 20) + (64 << 10);
// What the system keeps of a reply for a client that doesn't read.
constexpr int MOST_UNSENT = 256 << 10;

std::string addressOf(int socket)
{
    sockaddr_storage peer = {};
    socklen_t size = sizeof peer;
    char text[INET6_ADDRSTRLEN] = "";
    if (getpeername(socket, reinterpret_cast<sockaddr*>(&peer), &size) != 0)
        return "";
    const void* number = peer.ss_family == AF_INET6
                             ? static_cast<const void*>(&reinterpret_cast<sockaddr_in6&>(peer).sin6_addr)
                             : &reinterpret_cast<sockaddr_in&>(peer).sin_addr;
    inet_ntop(peer.ss_family, number, text, sizeof text);
    return text;
}

}

Connection::Connection(int socket) : handle(socket), peer(addressOf(socket)), left(LARGEST_REQUEST)
{
    const int yes = 1;
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
    setsockopt(socket, SOL_SOCKET, SO_SNDBUF, &MOST_UNSENT, sizeof MOST_UNSENT);
}

Connection::~Connection()
{
    shutdown(handle, SHUT_RDWR);
    close(handle);
}

bool Connection::awaitRequest()
{
    const Time now = std::chrono::steady_clock::now();
    // The rest of one that was cut off is no request.
    if (left == 0)
        return false;
    if (begin == end && !isReady(POLLIN, now + PAUSE_BETWEEN_REQUESTS))
        return false;
    requestDue = std::chrono::steady_clock::now() + LONGEST_REQUEST;
    replyDue = requestDue + LONGEST_REPLY;
    left = LARGEST_REQUEST;
    return true;
}

void Connection::stopReading()
{
    shutdown(handle, SHUT_RD);
}

bool Connection::isReady(short event, Time due) const
{
    const auto left = std::chrono::ceil<std::chrono::milliseconds>(due - std::chrono::steady_clock::now());
    pollfd waiting = {handle, event, 0};
    return left > 0ms && poll(&waiting, 1, static_cast<int>(left.count())) > 0;
}

bool Connection::is_readable() const
{
    return begin < end || isReady(POLLIN, requestDue);
}

bool Connection::is_writable() const
{
    return isReady(POLLOUT, replyDue);
}

ssize_t Connection::read(char* target, size_t size)
{
    if (begin == end) {
        if (!isReady(POLLIN, requestDue))
            return -1;
        const ssize_t received = recv(handle, buffer.data(), buffer.size(), 0);
        if (received <= 0)
            return received;
        begin = 0;
        end = static_cast<size_t>(received);
    }
    const size_t count = std::min({size, end - begin, left});
    std::memcpy(target, buffer.data() + begin, count);
    begin += count;
    left -= count;
    return static_cast<ssize_t>(count);
}

ssize_t Connection::write(const char* data, size_t size)
{
    return is_writable() ? send(handle, data, size, MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
}

void Connection::get_remote_ip_and_port(std::string& ip, int& port) const
{
    ip = peer;
    port = 0;
}

void Connection::get_local_ip_and_port(std::string& ip, int& port) const
{
    ip.clear();
    port = 0;
}

OpenConnections::Place::Place(OpenConnections& all, Connection& connection) : all(all), connection(connection)
{
    const std::lock_guard lock(all.mutex);
    auto isNeighbour = [&](const Connection* other) { return other->address() == connection.address(); };
    const auto count = std::ranges::count_if(all.open, isNeighbour);
    if (static_cast<size_t>(count) >= MOST_OF_AN_ADDRESS) {
        const auto oldest = std::ranges::find_if(all.open, isNeighbour);
        (*oldest)->stopReading();
        all.open.erase(oldest);
    }
    all.open.push_back(&connection);
}

OpenConnections::Place::~Place()
{
    const std::lock_guard lock(all.mutex);
    std::erase(all.open, &connection);
}

void OpenConnections::stopReading()
{
    const std::lock_guard lock(mutex);
    for (Connection* connection : open)
        connection->stopReading();
}

}
