#include "social/request/MobileServiceProvider.h"

#include "core/Game.h"
#include "global/MobileSettings.h"
#include "gui/MapPreloader.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "platform/net/Http.h"
#include "platform/runtime/Application.h"
#include "platform/tween/DelayedCalls.h"

namespace quenbrook {

namespace {

// Seconds until a view that stands already, or the loading screen, asks to reload.
constexpr double VIEW_DELAY = 0.2;
// Seconds until a request is sent again while there is no screen to ask on.
constexpr double BLIND_DELAY = 2;

}

void MobileServiceProvider::onMade()
{
    IServiceProvider::onMade();
    Http::current().setIdleTimeout(MobileSettings::IDLE_TIMEOUT);
}

void MobileServiceProvider::setAdditionalArguments(AdditionalArguments arguments)
{
    provider->setAdditionalArguments(std::move(arguments));
}

void MobileServiceProvider::setCallbackWrapper(CallbackWrapper wrapper)
{
    provider->setCallbackWrapper(std::move(wrapper));
}

void MobileServiceProvider::request(Query query, QueryWrapper::OnReply onComplete,
                                    QueryWrapper::OnError onError)
{
    queue.push_back(make<QueryWrapper>(std::move(query), std::move(onComplete), std::move(onError)));
    serveQueue();
}

void MobileServiceProvider::serveQueue()
{
    if (locked || queue.empty())
        return;
    Ref<QueryWrapper> next = queue.front();
    queue.pop_front();
    send(next);
}

void MobileServiceProvider::send(const Ref<QueryWrapper>& wrapper)
{
    locked = true;
    provider->request(wrapper->getQuery(),
                      Callback(this, [this, wrapper](const Bytes& reply) { onComplete(wrapper, reply); }),
                      Callback(this, [this, wrapper](const SocialError& error) { onError(wrapper, error); }));
}

void MobileServiceProvider::onComplete(const Ref<QueryWrapper>& wrapper, const Bytes& reply)
{
    removeConnector(Callback(this, [this, wrapper, reply] {
        guarded([&] {
            Application::current().whenActive(Callback([wrapper, reply] { wrapper->onComplete(reply); }));
        });
        locked = false;
        serveQueue();
    }));
}

void MobileServiceProvider::onError(const Ref<QueryWrapper>& wrapper, const SocialError& error)
{
    createConnector(Callback(this, [this, wrapper] { offerReload(wrapper); }));
    SocialError told = error;
    told.isRepeatable = true;
    guarded([&] { wrapper->onError(told); });
}

void MobileServiceProvider::offerReload(const Ref<QueryWrapper>& wrapper)
{
    if (!viewObject.alive())
        return reload(wrapper);
    // Whoever waits for the reply holds the touch lock.
    Game::touchUnlock(true);
    view->showReloadBtn(Callback(this, [this, wrapper] { reload(wrapper); }));
    view->hideLoader();
}

void MobileServiceProvider::reload(const Ref<QueryWrapper>& wrapper)
{
    if (viewObject.alive())
        view->showLoader();
    if (wrapper->action().needSeq)
        provider->decSequence();
    send(wrapper);
}

template <typename View>
void MobileServiceProvider::setView(View* shown)
{
    view = shown;
    viewObject = shown;
}

void MobileServiceProvider::createConnector(Callback<> onShow)
{
    MainContainer* screen = Game::getMainContainer();
    if (!screen) {
        after(BLIND_DELAY, std::move(onShow));
    } else if (Preloader* preloader = screen->getPreloader()) {
        setView(preloader);
        after(VIEW_DELAY, std::move(onShow));
    } else if (viewObject.alive()) {
        after(VIEW_DELAY, std::move(onShow));
    } else {
        setView(MapPreloader::onNoInternet(std::move(onShow)).get());
    }
}

void MobileServiceProvider::removeConnector(const Callback<>& onRemoved)
{
    if (!viewObject.alive())
        return onRemoved();
    viewObject = nullptr;
    std::exchange(view, nullptr)->out(onRemoved);
}

}
