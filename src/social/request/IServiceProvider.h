#pragma once

#include "platform/base/EventDispatcher.h"
#include "social/request/Query.h"

#include <functional>

namespace quenbrook {

// Brings requests to the game server.
class IServiceProvider : public EventDispatcher {
public:
    // Runs a listener now, or later when the application is active again.
    using CallbackWrapper = Callback<const Callback<>&>;
    // Variables that every request carries, asked at each send.
    using AdditionalArguments = std::vector<std::pair<std::string, std::function<Value()>>>;

    // One of the two listeners is called, once.
    virtual void request(Query query, QueryWrapper::OnReply onComplete = {},
                         QueryWrapper::OnError onError = {}) = 0;
    virtual void setDefaultErrorListener(QueryWrapper::OnError listener) = 0;
    virtual void setAdditionalArguments(AdditionalArguments arguments) = 0;
    virtual void setDomain(std::string domain) = 0;
    virtual std::string getDomain() const = 0;
    // Drops what waits; nobody hears of it.
    virtual void clearQueue() = 0;
    virtual void setVersion(std::string version) = 0;
    virtual void setCallbackWrapper(CallbackWrapper wrapper) = 0;
    // A request that is sent again keeps its number.
    virtual void decSequence() = 0;
};

}
