/*
 * Sends requests as HTTP posts and sees each through to a reply, a retry or an error. Queued
 * requests pass through one deque, and `locked` is set while one of them is on its way; the others
 * skip both. Each send writes the arguments anew, then the HTTP callbacks stop the bad-internet
 * timer, call the listener, and for a queued request open the lock and start the next. The last
 * HTTP status is kept between onStatus() and onFailure(), so it has to arrive before the failure.
 */
#include "social/request/AbstractServiceProvider.h"

#include "global/logs/Log.h"
#include "otherutils/EventController.h"
#include "platform/net/Http.h"
#include "platform/runtime/Timer.h"
#include "social/Log.h"
#include "social/Social.h"
#include "social/actions/SocialEvent.h"

#include <algorithm>

namespace quenbrook {

namespace {

// The HTTP status that makes onFailure() report STORAGE_ERROR instead of a network error.
constexpr int INSUFFICIENT_STORAGE = 507;

// For the log: an address given whole may carry keys.
std::string withoutQuery(const std::string& address)
{
    // Without a '?' find() gives npos, and substr() then keeps the whole address.
    return address.substr(0, address.find('?'));
}

}

AbstractServiceProvider::AbstractServiceProvider(std::string domain, std::string mainEntryPoint,
                                                 RequestTimeouts timeouts)
    : domain(std::move(domain)),
      mainEntryPoint(std::move(mainEntryPoint)),
      timeouts(timeouts),
      defaultErrorListener(
          Callback([](const SocialError& error) { social::Log::write("Error: " + error.toText()); }))
{
}

void AbstractServiceProvider::setDefaultErrorListener(QueryWrapper::OnError listener)
{
    defaultErrorListener = std::move(listener);
}

void AbstractServiceProvider::setAdditionalArguments(AdditionalArguments arguments)
{
    additionalArguments = std::move(arguments);
}

void AbstractServiceProvider::decSequence()
{
    // Undoes one count before a repeat: with seq at 5 it goes back to 4, and the next send makes
    // it 5 again.
    seq = std::max(1, seq - 1);
}

void AbstractServiceProvider::request(Query query, QueryWrapper::OnReply onComplete,
                                      QueryWrapper::OnError onError)
{
    // Chosen when the request is made, so a default listener set later doesn't reach requests that
    // already wait.
    if (!onError)
        onError = defaultErrorListener;
    auto wrapper = make<QueryWrapper>(std::move(query), std::move(onComplete), std::move(onError));
    if (!wrapper->action().queued)
        return send(wrapper);
    // The head of the queue is still behind the request on its way. Of several such requests, the
    // latest goes first.
    if (wrapper->action().firstPush)
        queue.push_front(wrapper);
    else
        queue.push_back(wrapper);
    serveQueue();
}

void AbstractServiceProvider::serveQueue()
{
    // After a normal send the lock stays shut and the loop ends; onComplete() or onFailure() calls
    // back in here. The loop goes round again when send() throws, so one request that can't be
    // sent doesn't hold up the rest.
    while (!queue.empty() && !locked) {
        locked = true;
        Ref<QueryWrapper> next = queue.front();
        queue.pop_front();
        try {
            send(next);
        } catch (const std::exception& problem) {
            SocialError error = {SocialError::UNKNOWN_ERROR, problem.what()};
            social::Log::write(error.toText());
            // No HTTP callback will come for this request, so the lock is opened here. That
            // happens before the listener is told, and remaining attempts are not used.
            locked = false;
            callListener(Callback([next, error] { next->onError(error); }));
        }
    }
}

void AbstractServiceProvider::send(const Ref<QueryWrapper>& wrapper)
{
    // Done on every send, so a repeat carries a fresh sequence number and current additional
    // arguments.
    writeArguments(*wrapper);
    const Action& action = wrapper->action();
    std::string endpoint = endpointOf(action);
    log(withoutQuery(endpoint) + " " + action.action);

    Ref<Timer> slow = startBadInternetTimer(*wrapper);
    auto stopTimer = [slow] {
        if (slow)
            slow->dispose();
    };
    // A request's own timeout wins when above 0: 30000 is used as it is, while 0 falls back to
    // timeouts.idle.
    int idleTimeout = wrapper->getQuery().idleTimeout;
    Http::current().send({.address = endpoint + "?" + wrapper->getArgsSort(),
                          .method = HttpMethod::Post,
                          .body = wrapper->getQuery().args.postArgs,
                          .idleTimeout = idleTimeout > 0 ? idleTimeout : timeouts.idle,
                          .onComplete = Callback(this,
                                                 [this, wrapper, stopTimer](const Bytes& reply) {
                                                     stopTimer();
                                                     onComplete(wrapper, reply);
                                                 }),
                          .onError = Callback(this,
                                              [this, wrapper, stopTimer](const HttpFailure& failure) {
                                                  stopTimer();
                                                  onFailure(wrapper, failure);
                                              }),
                          .onStatus = Callback(this, &AbstractServiceProvider::onStatus)});
}

// The signature comes last: it covers all others.
void AbstractServiceProvider::writeArguments(const QueryWrapper& wrapper)
{
    const Action& action = wrapper.action();
    const Value& arguments = wrapper.getArgs();
    for (const auto& [name, value] : additionalArguments)
        arguments.set(name, value());
    // Counted up before use, so the first numbered request carries 1.
    if (action.needSeq)
        arguments.set("seq", ++seq);
    if (!action.action.empty())
        arguments.set("action", action.action);
    if (!version.empty())
        arguments.set("version", version);
    // Action::of() sets this flag but not needOnlySignature, so an override that must sign such
    // requests has to do it in addDefaultArguments().
    if (action.needFixedArgs)
        addDefaultArguments(arguments);
    if (action.needOnlySignature)
        addSignature(arguments);
}

std::string AbstractServiceProvider::endpointOf(const Action& action) const
{
    if (!action.globalUrl.empty())
        return action.globalUrl;
    // Nothing is put between the two parts. A path such as "savelevel.php" needs a domain that
    // ends with a slash.
    return domain + (action.sub.empty() ? mainEntryPoint : action.sub);
}

Ref<Timer> AbstractServiceProvider::startBadInternetTimer(const QueryWrapper& wrapper)
{
    // No timer runs when the limit is 0 or nobody waits for the reply; callers must expect null.
    if (timeouts.badInternet <= 0 || !wrapper.hasCompleteListener())
        return nullptr;
    // Ticks once. It only announces the bad connection; the request itself goes on.
    auto timer = make<Timer>(timeouts.badInternet, 1);
    EventController::addEventListener(timer.get(), Timer::TIMER, Callback([] {
                                          log("onBadInternetTimer");
                                          Social::notify(SocialEvent::BAD_INTERNET);
                                      }));
    timer->start();
    return timer;
}

void AbstractServiceProvider::onStatus(int given)
{
    status = given;
    if (status == 200)
        return;
    log("[AbstractServiceProvider] httpStatusHandler: httpStatus " + std::to_string(status));
    log("[AbstractServiceProvider] status: " + std::to_string(status));
}

void AbstractServiceProvider::onComplete(const Ref<QueryWrapper>& wrapper, const Bytes& reply)
{
    // The lock is still shut here, so a queued request made by the listener waits in the deque
    // until serveQueue() below.
    callListener(Callback([wrapper, reply] { wrapper->onComplete(reply); }));
    if (wrapper->action().queued)
        locked = false;
    if (timeouts.badInternet > 0) {
        log("onGoodInternetTimer");
        Social::notify(SocialEvent::GOOD_INTERNET);
    }
    if (wrapper->action().queued)
        serveQueue();
}

void AbstractServiceProvider::onFailure(const Ref<QueryWrapper>& wrapper, const HttpFailure& failure)
{
    // Taken and reset in one step, so that a later failure without a status isn't mistaken for
    // full storage.
    const bool isFull = std::exchange(status, 0) == INSUFFICIENT_STORAGE;
    const Action& action = wrapper->action();
    log("[AbstractServiceProvider] onError url = " + withoutQuery(endpointOf(action)));
    log("[AbstractServiceProvider] onError attempts = " + std::to_string(wrapper->attempts));
    if (action.queued)
        locked = false;
    // The first send counts too: with attempts at 1 the error is told at once, with 3 there are up
    // to two repeats.
    if (--wrapper->attempts > 0) {
        if (!action.queued)
            return send(wrapper);
        // send() will count up again, so the number is given back first and the repeat keeps it.
        if (action.needSeq)
            decSequence();
        // Back to the head, so that requests made later can't overtake it.
        queue.push_front(wrapper);
    } else {
        SocialError error = {isFull ? STORAGE_ERROR : SocialError::NETWORKING_ERROR, failure.text};
        callListener(Callback([wrapper, error] { wrapper->onError(error); }));
    }
    if (action.queued)
        serveQueue();
}

// A listener that fails must not stop the queue.
void AbstractServiceProvider::callListener(const Callback<>& listener)
{
    guarded([&] {
        if (callbackWrapper)
            callbackWrapper(listener);
        else
            listener();
    });
}

}
