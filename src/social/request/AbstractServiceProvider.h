#pragma once

#include "social/request/IServiceProvider.h"

#include <deque>

namespace quenbrook {

class Timer;
struct HttpFailure;

struct RequestTimeouts {
    // Milliseconds without a byte; 0 stands for everybody's.
    int idle = 0;
    // Milliseconds after which a connection counts as bad; 0 for never.
    int badInternet = 0;
};

// Sends requests over HTTP: queued ones one at a time, others at once.
class AbstractServiceProvider : public IServiceProvider {
public:
    // The server is there, but can't keep anything.
    static constexpr auto STORAGE_ERROR = "storage_error";

    AbstractServiceProvider(std::string domain, std::string mainEntryPoint, RequestTimeouts timeouts = {});

    void request(Query query, QueryWrapper::OnReply onComplete = {},
                 QueryWrapper::OnError onError = {}) override;
    void setDefaultErrorListener(QueryWrapper::OnError listener) override;
    void setAdditionalArguments(AdditionalArguments arguments) override;
    void setDomain(std::string value) override { domain = std::move(value); }
    std::string getDomain() const override { return domain; }
    void clearQueue() override { queue.clear(); }
    void setVersion(std::string value) override { version = std::move(value); }
    void setCallbackWrapper(CallbackWrapper wrapper) override { callbackWrapper = std::move(wrapper); }
    void decSequence() override;

protected:
    virtual void addDefaultArguments(const Value&) {}
    virtual void addSignature(const Value&) {}

private:
    void serveQueue();
    void send(const Ref<QueryWrapper>& wrapper);
    void writeArguments(const QueryWrapper& wrapper);
    std::string endpointOf(const Action& action) const;
    Ref<Timer> startBadInternetTimer(const QueryWrapper& wrapper);

    void onStatus(int given);
    void onComplete(const Ref<QueryWrapper>& wrapper, const Bytes& reply);
    void onFailure(const Ref<QueryWrapper>& wrapper, const HttpFailure& failure);
    void callListener(const Callback<>& listener);

    std::string domain;
    std::string mainEntryPoint;
    RequestTimeouts timeouts;
    std::string version;
    AdditionalArguments additionalArguments;
    CallbackWrapper callbackWrapper;
    QueryWrapper::OnError defaultErrorListener;

    std::deque<Ref<QueryWrapper>> queue;
    // A queued request is on its way.
    bool locked = false;
    int seq = 0;
    // Of the reply that is being handled.
    int status = 0;
};

}
