#pragma once

#include "platform/net/HttpRequest.h"

#include <optional>

namespace quenbrook {

// A request under way. The transport writes down what arrives; the client looks at it once a turn.
struct HttpExchange {
    explicit HttpExchange(HttpRequest given);

    // False when the reply is larger than allowed: the exchange has failed then.
    bool take(ByteView bytes);
    void fail(HttpFailure::Kind kind, std::string text);

    HttpRequest request;
    std::string body;
    bool mayReachPrivateHosts = true;
    // The first one that it came to, as a number.
    std::string firstHost;

    int status = 0;
    Bytes received;
    // Headers included.
    size_t bytesSeen = 0;
    std::optional<HttpFailure> failure;
    bool isOver = false;
};

class HttpTransport {
public:
    virtual ~HttpTransport() = default;

    // The exchange stays where it is until it is over or stopped.
    virtual void start(HttpExchange& exchange) = 0;
    virtual void stop(HttpExchange& exchange) = 0;
    // Moves on whatever can move now, without waiting.
    virtual void poll() = 0;
};

}
