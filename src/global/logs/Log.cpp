#include "global/logs/Log.h"

#include "global/logs/GlobalSettings.h"

#include <cstdio>

namespace quenbrook {

namespace {

// A run of many days must not fill the memory: then the older half goes.
constexpr size_t maximalLength = 8 << 20;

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
    bool hasTime = *GlobalSettings::printLogTime && *GlobalSettings::time;
    std::string prefix = hasTime ? (*GlobalSettings::time)() + " " : "";
    for (const Value& value : values) {
        std::string piece = prefix + value.toText();
        append(piece + " ");
        std::fprintf(stderr, "%s\n", piece.c_str());
    }
    append("\n");
}

}
