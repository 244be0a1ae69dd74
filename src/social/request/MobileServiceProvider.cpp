/*
 * Keeps its own queue in front of `provider` and doesn't give up on a request when the connection
 * fails. A failed request is kept in `failed` while a view offers to reload, and reload() sends it
 * again. The lock stays shut from the first send until the reply, so later requests wait behind
 * it. On success the view is taken away first, then the reply is handed over and the next request
 * starts. Without a screen to ask on, the repeat happens by itself after a delay.
 */
#include "social/request/MobileServiceProvider.h"

#include "core/Game.h"
#include "global/MobileSettings.h"
#include "global/Settings.h"
#include "gui/MapPreloader.h"
#include "gui/components/preloader/Preloader.h"
#include "gui/containers/MainContainer.h"
#include "localization/LOCALES.h"
#include "platform/net/Http.h"
#include "platform/runtime/Application.h"
#include "platform/tween/DelayedCalls.h"
#include "social/request/AbstractServiceProvider.h"

namespace quenbrook {

namespace {

// Seconds until a view that stands already, or the loading screen, asks to reload.
constexpr double VIEW_DELAY = 0.2;
// Seconds until a request is sent again while there is no screen to ask on.
constexpr double BLIND_DELAY = 2;

// May be needed before the localized texts are there.
std::string noStorageText()
{
    // Russian and French have their own text; every other locale gets the English one.
    if (*Settings::LOCALE == LOCALES::RU)
        return "Игра не может сохранить прогресс. Освободите место на устройстве и попробуйте снова";
    if (*Settings::LOCALE == LOCALES::FR)
        return "Le jeu ne peut pas sauvegarder. Libérez de l’espace sur cet appareil et réessayez";
    return "The game can’t save your progress. Free some space on this device and try again";
}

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
    // Every request waits in line here, even one whose Action is not queued.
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
    // onError() doesn't open this lock, only onComplete() does. That keeps the order of requests
    // while the player is asked to reload.
    locked = true;
    provider->request(wrapper->getQuery(),
                      Callback(this, [this, wrapper](const Bytes& reply) { onComplete(wrapper, reply); }),
                      Callback(this, [this, wrapper](const SocialError& error) { onError(wrapper, error); }));
}

void MobileServiceProvider::onComplete(const Ref<QueryWrapper>& wrapper, const Bytes& reply)
{
    removeConnector(Callback(this, [this, wrapper, reply] {
        // A listener that throws must not keep the lock shut, as no further request would then go
        // out.
        guarded([&] {
            Application::current().whenActive(Callback([wrapper, reply] { wrapper->onComplete(reply); }));
        });
        locked = false;
        serveQueue();
    }));
}

// The caller's listener hears of each failed try, marked as repeatable, and can still get its
// reply from a later one. It is told last, when the failed request is already stored.
void MobileServiceProvider::onError(const Ref<QueryWrapper>& wrapper, const SocialError& error)
{
    failed = wrapper;
    const bool isFull = error.type == AbstractServiceProvider::STORAGE_ERROR;
    reason = isFull ? noStorageText() : Settings::getNoInternetText();
    createConnector();
    SocialError told = error;
    told.isRepeatable = true;
    guarded([&] { wrapper->onError(told); });
}

void MobileServiceProvider::offerReload()
{
    // The view may have gone during the delay. With nothing to show a button on, the request is
    // simply sent again.
    if (!viewObject.alive())
        return reload();
    // Whoever waits for the reply holds the touch lock.
    Game::setAsking(true);
    view->showReloadBtn(reason, Callback(this, &MobileServiceProvider::reload));
    view->hideLoader();
}

void MobileServiceProvider::reload()
{
    Game::setAsking(false);
    // Taken out in one step, so a second call, from a button or a delayed call, finds nothing and
    // sends nothing twice.
    Ref<QueryWrapper> wrapper = std::exchange(failed, nullptr);
    if (!wrapper)
        return;
    if (viewObject.alive())
        view->showLoader();
    // If the failed request had number 7, the counter goes back to 6 and the send makes it 7
    // again. This holds because the lock let no other request through meanwhile.
    if (wrapper->action().needSeq)
        provider->decSequence();
    send(wrapper);
}

template <typename View>
void MobileServiceProvider::setView(View* shown)
{
    // Both refer to the same object: `view` is for calling it, `viewObject` tells whether it still
    // lives and has to be asked first.
    view = shown;
    viewObject = shown;
    shown->addEventListener(DisplayObject::REMOVED_FROM_STAGE,
                            Callback(this, &MobileServiceProvider::onViewRemoved));
}

void MobileServiceProvider::createConnector()
{
    Callback<> onShow = Callback(this, &MobileServiceProvider::offerReload);
    MainContainer* screen = Game::getMainContainer();
    Preloader* preloader = screen ? screen->getPreloader() : nullptr;
    // No main screen yet, or a preloader that isn't drawn: there is nowhere to put a button, so
    // the request is repeated after BLIND_DELAY without asking.
    if (!screen || (preloader && !preloader->isDrawn())) {
        after(BLIND_DELAY, Callback(this, &MobileServiceProvider::reload));
    } else if (preloader) {
        setView(preloader);
        after(VIEW_DELAY, onShow);
    } else if (viewObject.alive()) {
        // A view from an earlier failure is used again instead of opening a second one.
        after(VIEW_DELAY, onShow);
    } else {
        setView(MapPreloader::onNoInternet(onShow).get());
    }
}

void MobileServiceProvider::removeConnector(const Callback<>& onRemoved)
{
    // With no view the continuation runs at once, so onComplete() gets to open its lock either
    // way.
    if (!viewObject.alive())
        return onRemoved();
    // Both references are cleared before out(), so a view on its way out is not used again.
    viewObject = nullptr;
    std::exchange(view, nullptr)->out(onRemoved);
}

// The loading screen goes when the map stands, whatever it still asks.
void MobileServiceProvider::onViewRemoved()
{
    Game::setAsking(false);
    after(VIEW_DELAY, Callback(this, [this] {
              // A request may still be waiting for its repeat when its view goes. Unless another
              // view has come meanwhile, a new one is made, or the queue would stay locked.
              if (failed && !viewObject.alive())
                  createConnector();
          }));
}

}
