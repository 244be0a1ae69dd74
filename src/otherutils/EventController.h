#pragma once

#include "platform/base/EventDispatcher.h"

#include <optional>

namespace quenbrook {

// One listener as it was registered, for finding those that were never removed.
struct EventDescription {
    Weak<EventDispatcher> target;
    std::string type;
    Listener listener;
    std::string id;
    // Grows with every listener that was tracked.
    size_t number = 0;

    bool isSame(const EventDescription& other) const
    {
        return target == other.target && type == other.type && listener == other.listener;
    }
};

// The one place where listeners are added and removed. In its debug mode it also remembers them.
class EventController {
public:
    static void addEventListener(EventDispatcher* target, std::string_view type, Listener listener,
                                 std::string id = {}, int priority = 0);
    // A missing target is ignored.
    static void removeEventListener(EventDispatcher* target, std::string_view type, const Listener& listener);

    // Everything below does nothing while the debug mode is off.
    static void setDebug(bool on);
    static bool isDebug();
    static void swapTrackAddListeners();
    static void swapTrackRemoveListeners();
    static const std::vector<EventDescription>& getAll();
    // Forgets what was tracked; the listeners stay.
    static void removeAllListeners();

    // The listeners added since the last copy, once.
    static void copyListeners();
    static std::optional<std::vector<EventDescription>> getDifference();
};

}
