#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Run.h"

#include <string>

namespace quenbrook {

// Switches and sinks of the log.
struct GlobalSettings {
    inline static const PerRun<bool> isLog{[] { return true; }};
    inline static const PerRun<bool> printLogTime{[] { return true; }};
    // The whole run's log. It is sent with crashes and with calls for help.
    inline static const PerRun<std::string> log;
    // The device's own log, if it has one, receives each value. Its failures don't matter.
    static void setLogANE(Callback<const std::string&> ane);
    static void aneLog(const std::string& line);
    // Receives all that is appended to the log.
    inline static const PerRun<Callback<const std::string&>> additionLogFunction;
};

}
