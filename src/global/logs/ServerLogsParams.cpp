#include "global/logs/ServerLogsParams.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Value ServerLogsParams::getParams() const
{
    notBuiltYet("ServerLogsParams.getParams");
    return Value();
}

}
