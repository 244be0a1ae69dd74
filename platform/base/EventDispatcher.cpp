/*
 * Keeps one list of registrations, sorted by priority, and runs those that match an event's type
 * before returning. A dispatch first notes the numbers of the matching entries and then looks each
 * one up again just before calling it, because a listener may change the list. A disposed
 * dispatcher takes no new listeners, and disposal breaks off a dispatch that is under way.
 */
#include "platform/base/EventDispatcher.h"

#include "platform/base/Run.h"

#include <algorithm>

namespace quenbrook {

void EventDispatcher::addEventListener(std::string_view type, Listener listener, int priority)
{
    add(type, std::move(listener), priority, false);
}

void EventDispatcher::once(std::string_view type, Listener listener)
{
    add(type, std::move(listener), 0, true);
}

void EventDispatcher::add(std::string_view type, Listener listener, int priority, bool onlyOnce)
{
    if (isDisposed() || !listener)
        return;
    // An entry whose listener has become empty stays in the list until the next addition sweeps it
    // out here; until then `hasEventListener` skips it.
    std::erase_if(registrations, [](const Registration& entry) { return !entry.listener; });
    for (const Registration& entry : registrations)
        if (entry.type == type && entry.listener == listener)
            return;
    // The search stops at the first strictly lower priority, so equal ones keep the order of
    // adding: into 5, 0 a new 5 goes second and a new 0 last.
    auto place = std::find_if(registrations.begin(), registrations.end(),
                              [&](const Registration& entry) { return entry.priority < priority; });
    registrations.insert(place, {std::string(type), std::move(listener), priority, nextNumber++, onlyOnce});
}

void EventDispatcher::removeEventListener(std::string_view type, const Listener& listener)
{
    auto found = std::find_if(registrations.begin(), registrations.end(), [&](const Registration& entry) {
        return entry.type == type && entry.listener == listener;
    });
    if (found == registrations.end())
        return;
    // The closure may hold the last reference to something that removes listeners in its turn.
    Listener removed = std::move(found->listener);
    registrations.erase(found);
}

void EventDispatcher::removeEventListeners(std::string_view type)
{
    // Holds what is taken out until the list is whole again, so the closures end only on return.
    // An empty type matches all.
    std::vector<Registration> removed;
    std::erase_if(registrations, [&](Registration& entry) {
        if (!type.empty() && entry.type != type)
            return false;
        removed.push_back(std::move(entry));
        return true;
    });
}

bool EventDispatcher::hasEventListener(std::string_view type) const
{
    return std::any_of(registrations.begin(), registrations.end(),
                       [&](const Registration& entry) { return entry.type == type && entry.listener; });
}

void EventDispatcher::dispatchEvent(Event& event)
{
    event.target = this;
    callListeners(event);
}

void EventDispatcher::dispatchEventWith(std::string_view type, std::any data, bool bubbles)
{
    dispatchEvent(Event(std::string(type), std::move(data), bubbles));
}

void EventDispatcher::callListeners(Event& event)
{
    // Those present now hear it, unless they are removed meanwhile; those added meanwhile wait for the
    // next event.
    std::vector<uint64_t> hearing;
    for (const Registration& entry : registrations)
        if (entry.type == event.type)
            hearing.push_back(entry.number);
    if (hearing.empty())
        return;

    Ref<EventDispatcher> keep(this);
    // A listener may send the same event through another dispatcher, so the outer value is put
    // back at the end.
    EventDispatcher* outer = std::exchange(event.currentTarget, this);
    for (uint64_t number : hearing) {
        if (isDisposed() || event.isStoppedNow())
            break;
        Registration* entry = findByNumber(number);
        if (!entry)
            continue;
        // A copy, since the listener may remove its own entry or make the vector grow while it
        // runs.
        Listener listener = entry->listener;
        if (entry->onlyOnce)
            registrations.erase(registrations.begin() + (entry - registrations.data()));
        guarded([&] { listener(event); });
    }
    event.currentTarget = outer;
}

EventDispatcher::Registration* EventDispatcher::findByNumber(uint64_t number)
{
    auto found = std::find_if(registrations.begin(), registrations.end(),
                              [&](const Registration& entry) { return entry.number == number; });
    return found == registrations.end() ? nullptr : &*found;
}

void EventDispatcher::dispose()
{
    Disposable::dispose();
    removeEventListeners();
}

}
