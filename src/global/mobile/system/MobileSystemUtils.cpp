#include "global/mobile/system/MobileSystemUtils.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MobileSystemUtils::rateAppForced()
{
    notBuiltYet("MobileSystemUtils.rateAppForced");
}

}
