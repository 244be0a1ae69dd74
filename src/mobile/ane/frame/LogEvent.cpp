/*
 * Turns a raw line into a LogEvent: its first letter, in either case, picks the type and is cut
 * off, so "eDisk full" becomes LOG_ERROR with "Disk full".
 */
#include "mobile/ane/frame/LogEvent.h"

#include "platform/runtime/Outside.h"

namespace quenbrook {

namespace {

const char* typeOf(char letter)
{
    switch (letter) {
    case 'd':
    case 'D':
        return LogEvent::LOG_DEBUG;
    case 'e':
    case 'E':
        return LogEvent::LOG_ERROR;
    case 'w':
    case 'W':
        return LogEvent::LOG_WARNING;
    case 'i':
    case 'I':
        return LogEvent::LOG_INFO;
    default:
        return nullptr;
    }
}

}

LogEvent LogEvent::ofLevel(const std::optional<std::string>& level)
{
    if (!level) {
        writeToConsole("ERROR Parse level in LogEvent");
        return {LOG_ERROR, "null"};
    }
    // The empty check comes first because front() on an empty string is undefined. A line with no
    // known letter is kept whole as info: "hello" stays "hello".
    const char* type = level->empty() ? nullptr : typeOf(level->front());
    return type ? LogEvent(type, level->substr(1)) : LogEvent(LOG_INFO, *level);
}

}
