#include "global/mobile/system/MobileUtils.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void MobileUtils::clickBackButton()
{
    notBuiltYet("MobileUtils.clickBackButton");
}

bool MobileUtils::isIPhoneXVariant() const
{
    notBuiltYet("MobileUtils.isIPhoneXVariant");
    return false;
}

double MobileUtils::getIphoneSafeAreaLeft() const
{
    notBuiltYet("MobileUtils.getIphoneSafeAreaLeft");
    return 0;
}

double MobileUtils::getIphoneSafeAreaRight() const
{
    notBuiltYet("MobileUtils.getIphoneSafeAreaRight");
    return 0;
}

double MobileUtils::getContainerScale() const
{
    notBuiltYet("MobileUtils.getContainerScale");
    return 1;
}

SafeArea MobileUtils::getSafeArea() const
{
    if (!isIPhoneXVariant())
        return {};
    return {getIphoneSafeAreaLeft() / getContainerScale(), getIphoneSafeAreaRight() / getContainerScale()};
}

}
