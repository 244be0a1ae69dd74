#pragma once

#include "platform/base/Disposable.h"

#include <any>
#include <string>

namespace quenbrook {

class EventDispatcher;

// Something that happened, told by name. Subclasses carry what belongs to their kind; small extras
// travel in `data`.
class Event {
public:
    explicit Event(std::string type, std::any data = {}, bool bubbles = false)
        : type(std::move(type)), data(std::move(data)), bubbles(bubbles)
    {
    }
    virtual ~Event() = default;

    // The data as its own type, or that type's empty value.
    template <typename T>
    T dataAs() const
    {
        const T* held = std::any_cast<T>(&data);
        return held ? *held : T();
    }

    // No further listener of this dispatcher hears it.
    void stopImmediatePropagation() { stoppedNow = stopped = true; }
    // It goes on to no further object on its way.
    void stopPropagation() { stopped = true; }
    void preventDefault() { defaultPrevented = true; }
    bool isDefaultPrevented() const { return defaultPrevented; }
    bool isStopped() const { return stopped; }
    bool isStoppedNow() const { return stoppedNow; }

    const std::string type;
    std::any data;
    const bool bubbles;
    // Borrowed for the length of the dispatch: where it was sent, and whose listeners run now.
    EventDispatcher* target = nullptr;
    EventDispatcher* currentTarget = nullptr;

private:
    bool stopped = false;
    bool stoppedNow = false;
    bool defaultPrevented = false;
};

}
