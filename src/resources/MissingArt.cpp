#include "resources/MissingArt.h"

#include "global/logs/Log.h"
#include "platform/base/Run.h"

#include <algorithm>

namespace quenbrook {

namespace {

PerRun<std::vector<std::string>> reported;

}

void MissingArt::report(const std::string& line)
{
    log(line);
    if (std::ranges::find(*reported, line) == reported->end())
        reported->push_back(line);
}

const std::vector<std::string>& MissingArt::lines()
{
    return *reported;
}

}
