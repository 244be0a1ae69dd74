#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

#include <map>
#include <optional>
#include <string>

namespace quenbrook {

// Takes an extension's answer, which may be null.
using AneHandler = Callback<const Value&>;

// Who waits for answers of an extension, by the names that it answers under.
class CallbacksController {
public:
    // The name to give to the extension. The trace info tells in the console who asked.
    std::string saveCallback(AneHandler callback, std::string traceInfo = "");
    void forceRemoveCallback(const std::string& name) { callbacks.erase(name); }
    // False when nobody waits under this name. Each is answered once.
    bool checkAndCallCallback(const std::string& name, const std::optional<std::string>& answer);

private:
    struct AneCallback {
        AneHandler func;
        std::string traceInfo;
    };

    std::map<std::string, AneCallback> callbacks;
    uint32_t lastId = 0;
};

}
