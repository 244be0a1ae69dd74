#include "social/Log.h"

#include "platform/runtime/Outside.h"

namespace quenbrook::social {

void Log::write(const std::string& line)
{
    writeToConsole(line);
}

}
