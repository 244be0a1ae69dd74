#include "tests/moments/DirectTransport.h"

#include "platform/data/Amf3.h"
#include "platform/runtime/Clock.h"

#include <fstream>

namespace quenbrook {

namespace {

constexpr double LATENCY = 0.12;
constexpr double LATE = 8;
constexpr std::string_view ART = "art/";

double now()
{
    return static_cast<double>(Clock::current().microseconds()) * 1e-6;
}

server::Request requestOf(const HttpExchange& exchange)
{
    const std::string_view address = exchange.request.address;
    const size_t host = address.find("//") + 2;
    const size_t path = std::min(address.find('/', host), address.size() - 1) + 1;
    const size_t question = std::min(address.find('?', path), address.size());
    server::Request request;
    request.host = address.substr(host, path - 1 - host);
    request.path = address.substr(path, question - path);
    if (question < address.size())
        request.query = server::readQuery(address.substr(question + 1));
    const ByteView body = bytesOf(exchange.body);
    request.body.assign(body.begin(), body.end());
    return request;
}

}

DirectTransport::DirectTransport(Answer answer, std::filesystem::path art)
    : answer(std::move(answer)), art(std::move(art))
{
}

void DirectTransport::start(HttpExchange& exchange)
{
    Running one{requestOf(exchange), now() + LATENCY, NetFault::NONE};
    if (!one.request.path.starts_with(ART))
        one.fault = std::exchange(fault, NetFault::NONE);
    if (one.fault == NetFault::LATE)
        one.due += LATE;
    running[&exchange] = std::move(one);
}

void DirectTransport::poll()
{
    std::vector<HttpExchange*> due;
    for (const auto& [exchange, one] : running)
        if (now() >= one.due)
            due.push_back(exchange);
    for (HttpExchange* exchange : due)
        if (const auto found = running.extract(exchange)) {
            finish(*exchange, found.mapped());
            exchange->isOver = true;
        }
}

void DirectTransport::finish(HttpExchange& exchange, const Running& one)
{
    if (one.request.path.starts_with(ART))
        return sendArt(exchange, one.request.path.substr(ART.size()));
    if (one.fault == NetFault::LOST_REQUEST)
        return exchange.fail(HttpFailure::Kind::Io, "lost");
    const Bytes reply = one.fault == NetFault::REFUSED ? Amf3::encode(Value::record({{"error", "refused"}}))
                                                       : answer(one.request);
    if (one.fault == NetFault::LOST_REPLY)
        return exchange.fail(HttpFailure::Kind::Io, "lost");
    exchange.status = 200;
    exchange.take(reply);
}

void DirectTransport::sendArt(HttpExchange& exchange, const std::string& name) const
{
    std::ifstream file(art / name, std::ios::binary);
    exchange.status = file ? 200 : 404;
    exchange.take(bytesOf(std::string(std::istreambuf_iterator<char>(file), {})));
}

}
