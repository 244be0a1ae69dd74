#include "otherutils/EventController.h"

#include "global/logs/Log.h"
#include "platform/base/Run.h"

#include <algorithm>

namespace quenbrook {

namespace {

struct Tracking {
    bool debug = false;
    bool additions = false;
    bool removals = false;
    std::vector<EventDescription> all;
    size_t count = 0;
    // How many there had been when the listeners were copied.
    std::optional<size_t> copied;
};

PerRun<Tracking> tracking;

auto findTracked(const EventDescription& wanted)
{
    return std::ranges::find_if(tracking->all, [&](const auto& one) { return one.isSame(wanted); });
}

void track(EventDescription added)
{
    auto& all = tracking->all;
    if (findTracked(added) != all.end())
        return;
    added.number = ++tracking->count;
    all.push_back(std::move(added));
    log("add listener " + all.back().type + " on " + typeid(*all.back().target.get()).name() +
        "; listeners " + std::to_string(all.size()));
}

void untrack(const EventDescription& removed)
{
    auto& all = tracking->all;
    auto found = findTracked(removed);
    if (found == all.end())
        return;
    log("remove listener " + removed.type + " on " + typeid(*removed.target.get()).name() + "; listeners " +
        std::to_string(all.size() - 1));
    all.erase(found);
}

void swapSwitch(bool& on, const char* what)
{
    if (!tracking->debug)
        return;
    log((on ? "FALSE" : "TRUE") + std::string(what) + std::to_string(tracking->all.size()));
    on = !on;
}

}

void EventController::addEventListener(EventDispatcher* target, std::string_view type, Listener listener,
                                       std::string id, int priority)
{
    if (tracking->debug && tracking->additions)
        track({target, std::string(type), listener, std::move(id)});
    target->addEventListener(type, std::move(listener), priority);
}

void EventController::removeEventListener(EventDispatcher* target, std::string_view type,
                                          const Listener& listener)
{
    if (!target)
        return;
    target->removeEventListener(type, listener);
    if (tracking->debug && tracking->removals)
        untrack({target, std::string(type), listener, {}});
}

void EventController::setDebug(bool on)
{
    tracking->debug = on;
}

bool EventController::isDebug()
{
    return tracking->debug;
}

void EventController::swapTrackAddListeners()
{
    swapSwitch(tracking->additions, " ADD listeners! Count: ");
}

void EventController::swapTrackRemoveListeners()
{
    swapSwitch(tracking->removals, " REMOVE listeners! Count: ");
}

const std::vector<EventDescription>& EventController::getAll()
{
    return tracking->all;
}

void EventController::removeAllListeners()
{
    if (!tracking->debug)
        return;
    log("REMOVE ALL listeners. Was count: " + std::to_string(tracking->all.size()));
    tracking->all.clear();
}

void EventController::copyListeners()
{
    tracking->copied = tracking->count;
}

std::optional<std::vector<EventDescription>> EventController::getDifference()
{
    if (!tracking->copied)
        return std::nullopt;
    std::vector<EventDescription> added = tracking->all;
    size_t before = *std::exchange(tracking->copied, std::nullopt);
    std::erase_if(added, [before](const EventDescription& one) { return one.number <= before; });
    return added;
}

}
