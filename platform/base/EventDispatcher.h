#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Event.h"

#include <string_view>
#include <vector>

namespace quenbrook {

using Listener = Callback<Event&>;

// Sends events to those who listen, before `dispatchEvent` returns. Listeners may add, remove, dispose
// and dispatch while it runs; an exception ends only the listener that threw it.
class EventDispatcher : public Disposable {
public:
    // Adding the same listener again keeps the first registration. Higher priorities hear first.
    void addEventListener(std::string_view type, Listener listener, int priority = 0);
    void removeEventListener(std::string_view type, const Listener& listener);
    void removeEventListeners(std::string_view type = {});
    // Runs once and is gone before it runs.
    void once(std::string_view type, Listener listener);
    bool hasEventListener(std::string_view type) const;

    virtual void dispatchEvent(Event& event);
    void dispatchEvent(Event&& event) { dispatchEvent(event); }
    void dispatchEventWith(std::string_view type, std::any data = {}, bool bubbles = false);

    void dispose() override;

protected:
    // Calls this object's own listeners, without any way further.
    void callListeners(Event& event);

private:
    struct Registration {
        std::string type;
        Listener listener;
        int priority;
        uint64_t number;
        bool onlyOnce;
    };

    void add(std::string_view type, Listener listener, int priority, bool onlyOnce);
    Registration* findByNumber(uint64_t number);

    std::vector<Registration> registrations;
    uint64_t nextNumber = 0;
};

}
