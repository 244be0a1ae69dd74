#pragma once

#include "global/Orientation.h"
#include "platform/base/Event.h"

namespace quenbrook {

// Sent on `Game` when a phone was turned.
class OrientationEvent : public Event {
public:
    static constexpr auto CHANGE = "Orientation change";

    explicit OrientationEvent(Orientation orientation) : Event(CHANGE), orientation(orientation) {}
    Orientation getOrientation() const { return orientation; }

private:
    Orientation orientation;
};

}
