#pragma once

#include "global/logs/ServerLogsParams.h"
#include "platform/base/Disposable.h"
#include "platform/base/Run.h"

namespace quenbrook {

class ServerLogs : public Disposable {
public:
    // Of the last window that showed, other than the bank.
    inline static const PerRun<Ref<ServerLogsParams>> LAST_WINDOW_LOG;

    void onGameExit();
};

}
