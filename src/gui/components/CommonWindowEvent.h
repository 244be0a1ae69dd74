#pragma once

#include "platform/base/Event.h"

namespace quenbrook {

// What happens to windows, sent on `Game`. The data is a Ref<CommonWindow>, none for the last one.
class CommonWindowEvent : public Event {
public:
    using Event::Event;

    static constexpr auto SHOW_START = "common window show start";
    static constexpr auto SHOW_FINISH = "common window show";
    static constexpr auto HIDE = "common window hide";
    static constexpr auto HIDE_ALL = "all windows closed";
};

}
