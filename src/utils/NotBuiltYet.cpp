#include "utils/NotBuiltYet.h"

#include "platform/base/Run.h"
#include "platform/base/Turns.h"

#include <set>
#include <string>

namespace quenbrook {

namespace {

PerRun<std::set<std::string, std::less<>>> told;

}

void notBuiltYet(std::string_view name)
{
    if (told->emplace(name).second)
        logLine("not built yet: " + std::string(name));
}

void notBuiltYet(std::string_view name, Callback<> onComplete)
{
    notBuiltYet(name);
    Turns::later([onComplete] { onComplete(); });
}

}
