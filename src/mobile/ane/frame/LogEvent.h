#pragma once

#include "platform/base/Event.h"

#include <optional>

namespace quenbrook {

// A line that an extension writes.
struct LogEvent : Event {
    static constexpr auto LOG_DEBUG = "logDebug";
    static constexpr auto LOG_ERROR = "logError";
    static constexpr auto LOG_WARNING = "logWarning";
    static constexpr auto LOG_INFO = "logInfo";

    // The first letter of the text tells the kind: d, e, w or i.
    static LogEvent ofLevel(const std::optional<std::string>& level);

    LogEvent(std::string type, std::string message) : Event(std::move(type)), message(std::move(message)) {}

    const std::string message;
};

}
