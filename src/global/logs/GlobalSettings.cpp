#include "global/logs/GlobalSettings.h"

namespace quenbrook {

namespace {

PerRun<Callback<const std::string&>> nativeLog;

}

void GlobalSettings::setLogANE(Callback<const std::string&> ane)
{
    *nativeLog = std::move(ane);
}

void GlobalSettings::aneLog(const std::string& line)
{
    try {
        (*nativeLog)(line);
    } catch (const std::exception&) {
    }
}

}
