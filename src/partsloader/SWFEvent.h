#pragma once

#include "platform/base/Event.h"

#include <vector>

namespace quenbrook {

// Told by the parts loader, with the addresses of the library that was loaded.
struct SWFEvent : Event {
    static constexpr auto LOAD_ONE = "load one";

    SWFEvent(std::string type, std::vector<std::string> url) : Event(std::move(type)), url(std::move(url)) {}

    const std::vector<std::string>& getUrl() const { return url; }

private:
    std::vector<std::string> url;
};

}
