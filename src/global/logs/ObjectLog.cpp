#include "global/logs/ObjectLog.h"

#include "global/logs/Log.h"
#include "platform/base/Text.h"

namespace quenbrook {

void ObjectLog::of(const Value& object, int level)
{
    for (const std::string& line : split(object.dump(level), "\n"))
        if (!line.empty())
            log(line);
}

void ObjectLog::objectTrace(const Value& object)
{
    for (const auto& [key, entry] : object.entries())
        log("[" + key + "] -> " +
            (entry.isList() ? "Array(" + std::to_string(entry.size()) + ")" : entry.toText()));
}

}
