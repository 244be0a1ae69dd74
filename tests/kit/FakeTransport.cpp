#include "tests/kit/FakeTransport.h"

#include "platform/net/Http.h"
#include "platform/runtime/Clock.h"

#include <algorithm>

namespace quenbrook {

namespace {

double now()
{
    return static_cast<double>(Clock::current().microseconds()) * 1e-6;
}

}

FakeTransport& FakeTransport::install()
{
    auto made = std::make_unique<FakeTransport>();
    FakeTransport& transport = *made;
    Http::current().setTransport(std::move(made));
    return transport;
}

void FakeTransport::start(HttpExchange& exchange)
{
    const HttpRequest& request = exchange.request;
    sent.push_back({request.address, request.method, exchange.body, request.contentType});
    Answer given{.status = 404};
    for (const auto& [part, answer] : answers)
        if (request.address.find(part) != std::string::npos)
            given = answer;
    running[&exchange] = {given, now()};
}

void FakeTransport::poll()
{
    for (auto entry = running.begin(); entry != running.end();) {
        HttpExchange& exchange = *entry->first;
        const Answer& answer = entry->second.answer;
        double passed = now() - entry->second.start - answer.delay;
        if (passed < 0) {
            ++entry;
            continue;
        }
        double share = answer.duration > 0 ? std::min(1.0, passed / answer.duration) : 1;
        auto arrived = static_cast<size_t>(share * static_cast<double>(answer.body.size()));
        std::string_view news = std::string_view(answer.body).substr(exchange.received.size());
        exchange.take(bytesOf(news.substr(0, arrived - exchange.received.size())));
        exchange.status = answer.status;
        if (answer.failure)
            exchange.fail(answer.failure->kind, answer.failure->text);
        exchange.isOver = exchange.isOver || share >= 1;
        entry = exchange.isOver ? running.erase(entry) : std::next(entry);
    }
}

}
