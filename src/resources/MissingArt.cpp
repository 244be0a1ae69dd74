/*
 * Logs each report, repeats included, but keeps a line once, in the order of first appearance, for
 * the current run.
 */
#include "resources/MissingArt.h"

#include "global/logs/Log.h"
#include "otherutils/Utils.h"
#include "platform/base/Run.h"

namespace quenbrook {

namespace {

PerRun<std::vector<std::string>> reported;

}

void MissingArt::report(const std::string& line)
{
    log(line);
    if (!Utils::contains(*reported, line))
        reported->push_back(line);
}

const std::vector<std::string>& MissingArt::lines()
{
    return *reported;
}

}
