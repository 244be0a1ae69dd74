#include "global/logs/ConsoleLogger.h"

#include "platform/extensions/PageBridge.h"

namespace quenbrook {

namespace {

PerRun<bool> wasFound;

constexpr auto script = R"js((function () {
    var log = typeof console === "object" && console.log;
    return typeof log === "function" || typeof log === "object";
})())js";

bool isAvailable()
{
    if (*ConsoleLogger::ACTIVE && !*wasFound && PageBridge::current().isAvailable())
        *wasFound = PageBridge::current().evaluate(script).isSet();
    return *ConsoleLogger::ACTIVE && *wasFound;
}

}

void ConsoleLogger::log(const std::string& line)
{
    if (isAvailable())
        PageBridge::current().call("console.log", {line});
}

}
