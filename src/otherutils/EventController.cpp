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
    std::optional<std::vector<EventDescription>> copy;
};

PerRun<Tracking> tracking;

void track(EventDescription added)
{
    auto& all = tracking->all;
    if (std::ranges::find(all, added) != all.end())
        return;
    all.push_back(std::move(added));
    log("add listener " + all.back().type + " on " + typeid(*all.back().target.get()).name() +
        "; listeners " + std::to_string(all.size()));
}

void untrack(const EventDescription& removed)
{
    auto& all = tracking->all;
    auto found = std::ranges::find(all, removed);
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
    tracking->copy = tracking->all;
}

std::optional<std::vector<EventDescription>> EventController::getDifference()
{
    if (!tracking->copy)
        return std::nullopt;
    std::vector<EventDescription> before = *std::exchange(tracking->copy, std::nullopt), added;
    for (const EventDescription& present : tracking->all)
        if (std::ranges::find(before, present) == before.end())
            added.push_back(present);
    return added;
}

}
