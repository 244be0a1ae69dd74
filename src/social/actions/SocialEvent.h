#pragma once

#include "platform/base/Event.h"

namespace quenbrook {

// Told on the root of the display.
class SocialEvent : public Event {
public:
    static constexpr auto BAD_INTERNET = "bad_internet";
    static constexpr auto GOOD_INTERNET = "good_inernet";

    using Event::Event;
};

}
