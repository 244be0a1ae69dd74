/*
 * Sorts devices into two memory classes, by model on iOS and by interface level on Android. Each
 * answer is worked out at the first question and then kept.
 */
#include "global/mobile/system/MobileDeviceInfo.h"

#include "core/buildSettings/BuildFlags.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/system/AndroidSDKVersion.h"
#include "platform/runtime/Runtime.h"

#include <algorithm>

namespace quenbrook {

namespace {

// iOS names the model with the system; Android only tells its level, which lies in this range.
bool isOneOf(std::initializer_list<const char*> models, int firstLevel, int lastLevel)
{
    if (BUILD_IOS)
        return std::ranges::any_of(models, [](const char* model) {
            // A part of the system's text is enough, so "iPhone3" also finds "iPhone3,1".
            return Runtime::current().facts().system.find(model) != std::string::npos;
        });
    // Outside Android, or with an unknown level, this is -1. Both ranges start at 0 or above, so
    // the answer is false.
    const int level = BUILD_ANDROID ? Mobile::getSystemUtils()->getAndroidSDKVersion() : -1;
    return level >= firstLevel && level <= lastLevel;
}

}

bool MobileDeviceInfo::isLowMemory()
{
    if (!lowMemory)
        lowMemory = isOneOf({"iPad2", "iPhone3", "iPhone4", "iPod5"}, 0, AndroidSDKVersion::JELLY_BEAN_MR1);
    return *lowMemory;
}

bool MobileDeviceInfo::isPreLowMemory()
{
    // The range starts one above the low class and includes both ends, 18 to 20, so no level falls
    // in both.
    if (!preLowMemory)
        preLowMemory = isOneOf({"iPad3", "iPad4", "iPhone5", "iPhone6", "iPhone7", "iPod7"},
                               AndroidSDKVersion::JELLY_BEAN_MR1 + 1, AndroidSDKVersion::KITKAT_WATCH);
    return *preLowMemory;
}

}
