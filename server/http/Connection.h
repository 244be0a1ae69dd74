#pragma once

#include <httplib.h>

#include <array>
#include <chrono>
#include <mutex>
#include <string>
#include <vector>

namespace quenbrook::server {

// A client's connection as the HTTP library reads and writes it. A request that takes too long is cut off,
// however steadily it drips, and so is one that has no end.
class Connection : public httplib::Stream {
public:
    explicit Connection(int socket);
    ~Connection() override;
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;

    // False when none begins soon.
    bool awaitRequest();
    // Ends what it waits for. A reply that is on its way still goes out.
    void stopReading();
    const std::string& address() const { return peer; }

    bool is_readable() const override;
    bool is_writable() const override;
    ssize_t read(char* target, size_t size) override;
    ssize_t write(const char* data, size_t size) override;
    void get_remote_ip_and_port(std::string& ip, int& port) const override;
    void get_local_ip_and_port(std::string& ip, int& port) const override;
    socket_t socket() const override { return handle; }

private:
    using Time = std::chrono::steady_clock::time_point;

    bool isReady(short event, Time due) const;

    const int handle;
    const std::string peer;
    Time requestDue;
    Time replyDue;
    // Of this request's bytes.
    size_t left;
    std::array<char, 4096> buffer;
    size_t begin = 0;
    size_t end = 0;
};

// All of a server. An address has room for a number of them: beyond it the oldest makes place.
class OpenConnections {
public:
    class Place {
    public:
        Place(OpenConnections& all, Connection& connection);
        ~Place();
        Place(const Place&) = delete;
        Place& operator=(const Place&) = delete;

    private:
        OpenConnections& all;
        Connection& connection;
    };

    void stopReading();

private:
    std::mutex mutex;
    // By age.
    std::vector<Connection*> open;
};

}
