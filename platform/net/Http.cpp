#include "platform/net/Http.h"

#include "platform/base/Run.h"
#include "platform/net/CurlTransport.h"
#include "platform/runtime/Application.h"
#include "platform/runtime/Clock.h"
#include "platform/runtime/Loop.h"

#include <algorithm>

namespace quenbrook {

namespace {

// An area asks for all its files at once. Those that wait for a connection don't time out.
constexpr int GETS_AT_ONCE = 8;
constexpr size_t FOREIGN_SIZE_LIMIT = 4 << 20;

PerRun<Ref<Http>> client([] { return make<Http>(); });

std::string_view hostOf(std::string_view address)
{
    address.remove_prefix(std::min(address.size(), address.find("://") + 3));
    address = address.substr(0, address.find_first_of("/?#"));
    address.remove_prefix(address.rfind('@') + 1);
    return address.substr(0, address.find(':', address.starts_with('[') ? address.find(']') : 0));
}

}

struct Http::Running {
    explicit Running(HttpRequest request) : exchange(std::move(request))
    {
        const HttpRequest& given = exchange.request;
        isAwaited = given.onComplete || given.onError || given.onStatus || given.onProgress;
    }

    bool isAbandoned() const
    {
        const HttpRequest& given = exchange.request;
        return isAwaited && given.method == HttpMethod::Get && !given.onComplete && !given.onError &&
               !given.onStatus && !given.onProgress;
    }

    HttpExchange exchange;
    bool isAwaited;
    bool isStarted = false;
    size_t bytesKnown = 0;
    int64_t lastArrival = 0;
};

Http& Http::current()
{
    return **client;
}

void Http::onMade()
{
    transport = std::make_unique<CurlTransport>();
    Loop::current().join(Phase::RESULTS, Callback(this, &Http::update));
    Application::current().finishBeforeExit([this] { return hasPostsUnderWay(); });
}

void Http::setArtAddress(std::string_view address)
{
    artHost = hostOf(address);
}

void Http::setTransport(std::unique_ptr<HttpTransport> given)
{
    for (const auto& running : std::exchange(requests, {}))
        if (running->isStarted)
            transport->stop(running->exchange);
    transport = std::move(given);
}

void Http::send(HttpRequest request)
{
    if (isDisposed())
        return;
    bool isWebAddress = request.address.starts_with("http://") || request.address.starts_with("https://");
    if (request.isForeign)
        request.sizeLimit = std::min(request.sizeLimit, FOREIGN_SIZE_LIMIT);
    auto running = std::make_shared<Running>(std::move(request));
    HttpExchange& exchange = running->exchange;
    exchange.mayReachPrivateHosts =
        !exchange.request.isForeign || (!artHost.empty() && hostOf(exchange.request.address) == artHost);
    if (!isWebAddress)
        exchange.fail(HttpFailure::Kind::Security, "this is no web address");
    requests.push_back(std::move(running));
    startWaiting();
}

void Http::startWaiting()
{
    auto isRunningGet = [](const std::shared_ptr<Running>& running) {
        return running->isStarted && running->exchange.request.method == HttpMethod::Get;
    };
    auto gets = std::count_if(requests.begin(), requests.end(), isRunningGet);
    for (const std::shared_ptr<Running>& running : requests) {
        bool isGet = running->exchange.request.method == HttpMethod::Get;
        if (running->isStarted || running->exchange.isOver || (isGet && gets >= GETS_AT_ONCE))
            continue;
        gets += isGet ? 1 : 0;
        running->isStarted = true;
        running->lastArrival = Clock::current().microseconds();
        transport->start(running->exchange);
    }
}

void Http::update()
{
    transport->poll();
    for (const std::shared_ptr<Running>& running : std::vector(requests))
        follow(running);
    startWaiting();
}

void Http::follow(const std::shared_ptr<Running>& running)
{
    HttpExchange& exchange = running->exchange;
    int64_t now = Clock::current().microseconds();
    bool hasNews = std::exchange(running->bytesKnown, exchange.bytesSeen) != exchange.bytesSeen;
    if (hasNews)
        running->lastArrival = now;

    int limit = exchange.request.idleTimeout > 0 ? exchange.request.idleTimeout : idleTimeout;
    bool isSilent = running->isStarted && now - running->lastArrival > int64_t(1000) * limit;
    if (!exchange.isOver && (running->isAbandoned() || isSilent)) {
        if (running->isStarted)
            transport->stop(exchange);
        exchange.fail(HttpFailure::Kind::Io, "the server is silent");
    }
    if (hasNews)
        guarded([&] { exchange.request.onProgress(exchange.received.size()); });
    if (exchange.isOver)
        finish(running);
}

void Http::finish(const std::shared_ptr<Running>& running)
{
    // A callback before this one may have ended all requests.
    if (std::erase(requests, running) == 0)
        return;
    HttpExchange& exchange = running->exchange;
    if (exchange.status > 0)
        guarded([&] { exchange.request.onStatus(exchange.status); });
    if (!exchange.failure && exchange.status / 100 != 2)
        exchange.fail(HttpFailure::Kind::Io,
                      "the server answered with status " + std::to_string(exchange.status));
    if (exchange.failure)
        guarded([&] { exchange.request.onError(*exchange.failure); });
    else
        guarded([&] { exchange.request.onComplete(exchange.received); });
}

bool Http::hasPostsUnderWay() const
{
    return std::any_of(requests.begin(), requests.end(), [](const std::shared_ptr<Running>& running) {
        return running->exchange.request.method == HttpMethod::Post;
    });
}

void Http::dispose()
{
    Disposable::dispose();
    setTransport(nullptr);
}

}
