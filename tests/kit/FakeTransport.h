#pragma once

#include "platform/net/HttpExchange.h"

#include <map>
#include <string>
#include <vector>

namespace quenbrook {

// Answers requests by script, on the run's clock.
class FakeTransport : public HttpTransport {
public:
    struct Answer {
        std::string body = {};
        int status = 200;
        // Seconds until the first byte, and from there to the last.
        double delay = 0;
        double duration = 0;
        // In place of a reply.
        std::optional<HttpFailure> failure = {};
    };
    static constexpr double NEVER = 1e9;

    // The run's own requests come here from now on.
    static FakeTransport& install();

    struct Sent {
        std::string address;
        HttpMethod method;
        std::string body;
        std::string contentType;
    };

    // For addresses that hold this text. Others are answered with status 404.
    void answer(std::string part, Answer answer) { answers[std::move(part)] = std::move(answer); }

    void start(HttpExchange& exchange) override;
    void stop(HttpExchange& exchange) override { running.erase(&exchange); }
    void poll() override;

    std::vector<Sent> sent;
    size_t runningCount() const { return running.size(); }

private:
    struct Running {
        Answer answer;
        double start;
    };

    std::map<std::string, Answer> answers;
    std::map<HttpExchange*, Running> running;
};

}
