#include "global/mobile/social/MobileSocialConnector.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MobileSocialConnector::showMobileChooseWindow()
{
    notBuiltYet("MobileSocialConnector.showMobileChooseWindow");
}

void MobileSocialConnector::showMobileCodeWindow()
{
    notBuiltYet("MobileSocialConnector.showMobileCodeWindow");
}

}
