#pragma once

#include "platform/net/HttpExchange.h"
#include "server/http/Request.h"

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace quenbrook {

enum class NetFault { NONE, LOST_REQUEST, LOST_REPLY, REFUSED, LATE };

// Brings requests to a server in the same process, without threads or sockets, on the run's clock.
class DirectTransport : public HttpTransport {
public:
    using Answer = std::function<Bytes(const server::Request&)>;
    DirectTransport(Answer answer, std::filesystem::path art);

    void start(HttpExchange& exchange) override;
    void stop(HttpExchange& exchange) override { running.erase(&exchange); }
    void poll() override;

    bool isIdle() const { return running.empty(); }
    // Of the next request to the server.
    NetFault fault = NetFault::NONE;

private:
    struct Running {
        server::Request request;
        double due;
        NetFault fault;
    };

    void finish(HttpExchange& exchange, const Running& one);
    void sendArt(HttpExchange& exchange, const std::string& name) const;

    Answer answer;
    std::filesystem::path art;
    std::map<HttpExchange*, Running> running;
};

}
