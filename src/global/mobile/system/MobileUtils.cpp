#include "global/mobile/system/MobileUtils.h"

#include "platform/base/Dates.h"
#include "platform/runtime/Clock.h"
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

void MobileUtils::addTextureRestoreListeners()
{
    notBuiltYet("MobileUtils.addTextureRestoreListeners");
}

// Months count from 0 here; what devices have stored depends on it.
int MobileUtils::getDayNumber() const
{
    const Clock& clock = Clock::current();
    const LocalDate today = localDate(clock.wallTime() / 1000, clock.zoneOffset());
    return (today.year * 100 + today.month) * 100 + today.day;
}

SafeArea MobileUtils::getSafeArea() const
{
    if (!isIPhoneXVariant())
        return {};
    return {getIphoneSafeAreaLeft() / getContainerScale(), getIphoneSafeAreaRight() / getContainerScale()};
}

}
