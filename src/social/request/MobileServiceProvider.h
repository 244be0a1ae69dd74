#pragma once

#include "gui/components/preloader/IInternetConnectorView.h"
#include "social/request/IServiceProvider.h"

#include <deque>

namespace quenbrook {

class DisplayObject;

// Lets one request travel at a time. When one fails, it holds the others back and offers to send it again,
// until it succeeds.
class MobileServiceProvider : public IServiceProvider {
public:
    explicit MobileServiceProvider(Ref<IServiceProvider> provider) : provider(std::move(provider)) {}

    void request(Query query, QueryWrapper::OnReply onComplete = {},
                 QueryWrapper::OnError onError = {}) override;

    void setAdditionalArguments(AdditionalArguments arguments) override;
    void setDomain(std::string domain) override { provider->setDomain(std::move(domain)); }
    std::string getDomain() const override { return provider->getDomain(); }
    void setVersion(std::string version) override { provider->setVersion(std::move(version)); }
    void setCallbackWrapper(CallbackWrapper wrapper) override;
    void decSequence() override { provider->decSequence(); }

    // Every request has its listeners, and none is dropped.
    void setDefaultErrorListener(QueryWrapper::OnError) override {}
    void clearQueue() override {}

protected:
    void onMade() override;

private:
    void serveQueue();
    void send(const Ref<QueryWrapper>& wrapper);
    void onComplete(const Ref<QueryWrapper>& wrapper, const Bytes& reply);
    void onError(const Ref<QueryWrapper>& wrapper, const SocialError& error);

    // The view of a failure. It offers to reload once it stands.
    void createConnector();
    void removeConnector(const Callback<>& onRemoved);
    void onViewRemoved();
    void offerReload();
    void reload();
    template <typename View>
    void setView(View* shown);

    Ref<IServiceProvider> provider;
    std::deque<Ref<QueryWrapper>> queue;
    // A request is on its way, or has failed.
    bool locked = false;
    // Waits for the player to send it again.
    Ref<QueryWrapper> failed;
    // What the player is told of it.
    std::string reason;

    Weak<DisplayObject> viewObject;
    IInternetConnectorView* view = nullptr;
};

}
