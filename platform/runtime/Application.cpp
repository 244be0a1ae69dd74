/*
 * Keeps whether the application is active, holds back work until it is, and leads it to its end.
 * setActive() tells the loop and the native stage before it runs the waiting work. Exit goes in
 * stages through the loop: exit() notes the code, beginExit() sends "exiting" and sets a deadline,
 * and endWhenIdle() ends the loop.
 */
#include "platform/runtime/Application.h"

#include "platform/base/Run.h"
#include "platform/runtime/NativeStage.h"
#include "platform/runtime/Runtime.h"

#include <SDL.h>

#include <algorithm>

namespace quenbrook {

Application& Application::current()
{
    return Runtime::current().application();
}

void Application::whenActive(Callback<> work)
{
    // Not before those who wait already: what one of them shows, this one may hide.
    if (active && waiting.empty())
        work();
    else
        waiting.push_back(std::move(work));
}

void Application::setActive(bool value)
{
    if (active == value)
        return;
    active = value;
    Loop::current().setInBackground(!value);
    Runtime::current().nativeStage().dispatchEventWith(value ? NativeStage::ACTIVATE
                                                             : NativeStage::DEACTIVATE);
    runWaiting();
}

void Application::runWaiting()
{
    while (active && !waiting.empty()) {
        // Taken out before it runs, as it may add to the queue. If it makes the application
        // inactive, the rest stays for the next activation.
        Callback<> work = std::move(waiting.front());
        waiting.pop_front();
        guarded([&] { work(); });
    }
}

void Application::exit(int exitCode)
{
    // The first call decides: exit(1) after exit(0) leaves the code at 0.
    if (std::exchange(exiting, true))
        return;
    code = exitCode;
    Loop::current().later(Callback(this, &Application::beginExit));
}

void Application::beginExit()
{
    const int64_t second = 1'000'000;
    Runtime::current().nativeStage().dispatchEventWith(NativeStage::EXITING);
    // Set after the dispatch, so that slow listeners don't use up the second.
    latestEnd = Clock::current().microseconds() + second;
    Loop::current().join(Phase::PRESENTING, Callback(this, &Application::endWhenIdle));
}

void Application::endWhenIdle()
{
    bool isBusy = std::any_of(busy.begin(), busy.end(), [](const auto& isBusy) { return isBusy(); });
    if (!isBusy || Clock::current().microseconds() >= latestEnd)
        Loop::current().end();
}

void Application::setKeepAwake(bool value)
{
    if (Runtime::current().nativeStage().window())
        value ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

}
