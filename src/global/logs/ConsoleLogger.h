#pragma once

#include "platform/base/Run.h"

#include <string>

namespace quenbrook {

// The browser's console, when the client runs in a page that has one.
struct ConsoleLogger {
    inline static const PerRun<bool> ACTIVE{[] { return true; }};

    static void log(const std::string& line);
};

}
