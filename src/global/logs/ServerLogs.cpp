#include "global/logs/ServerLogs.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void ServerLogs::onGameExit()
{
    notBuiltYet("ServerLogs.onGameExit");
}

}
