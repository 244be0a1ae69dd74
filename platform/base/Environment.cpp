/*
 * Finds the user's data folder: `XDG_DATA_HOME` if that is set and not empty, otherwise
 * `.local/share` below `HOME`.
 */
#include "platform/base/Environment.h"

#include <cstdlib>

namespace quenbrook {

std::string environment(const char* name)
{
    const char* value = std::getenv(name);
    return value ? value : "";
}

std::string userDataFolder()
{
    std::string data = environment("XDG_DATA_HOME");
    if (data.empty())
        data = environment("HOME") + "/.local/share";
    return data + "/quenbrook";
}

}
