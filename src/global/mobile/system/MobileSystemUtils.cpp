#include "global/mobile/system/MobileSystemUtils.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MobileSystemUtils::rateAppForced()
{
    notBuiltYet("MobileSystemUtils.rateAppForced");
}

std::string MobileSystemUtils::getReferrer() const
{
    notBuiltYet("MobileSystemUtils.getReferrer");
    return {};
}

std::string MobileSystemUtils::getIDFAorMAC() const
{
    notBuiltYet("MobileSystemUtils.getIDFAorMAC");
    return {};
}

}
