#include "global/logs/Log.h"

#include "global/logs/ConsoleLogger.h"
#include "global/logs/GlobalSettings.h"
#include "platform/base/Dates.h"
#include "platform/runtime/Runtime.h"

#include <cstdio>

namespace quenbrook {

namespace {

// A run of many days must not fill the memory: then the older half goes.
constexpr size_t maximalLength = 8 << 20;

std::string timeStamp()
{
    if (!*GlobalSettings::printLogTime || !Runtime::exists())
        return "";
    Clock& clock = Clock::current();
    return dateText(localDate(clock.wallTime() / 1000, clock.zoneOffset())) + " ";
}

void append(const std::string& piece)
{
    std::string& log = *GlobalSettings::log;
    if (log.size() > maximalLength)
        log.erase(0, log.find('\n', log.size() / 2) + 1);
    log += piece;
    (*GlobalSettings::additionLogFunction)(piece);
}

}

void writeLog(std::initializer_list<Value> values)
{
    if (!*GlobalSettings::isLog)
        return;
    std::string prefix = timeStamp();
    for (const Value& value : values) {
        std::string piece = prefix + value.toText();
        append(piece + " ");
        GlobalSettings::aneLog(piece);
        ConsoleLogger::log(piece);
        std::fprintf(stderr, "%s\n", piece.c_str());
    }
    append("\n");
}

}
