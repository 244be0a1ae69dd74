#include "global/mobile/system/MobileUtils.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MobileUtils::clickBackButton()
{
    notBuiltYet("MobileUtils.clickBackButton");
}

}
