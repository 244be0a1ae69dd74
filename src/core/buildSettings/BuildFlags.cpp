/*
 * Answers each flag from the settings that are current at the moment of the call, so build
 * settings must be made before a flag that depends on them is read.
 */
#include "core/buildSettings/BuildFlags.h"

#include "core/buildSettings/BuildSettings.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook::buildFlags {

bool isMobile()
{
    return BuildSettings::current()->isMobile();
}

bool isAndroid()
{
    return BuildSettings::current()->isAndroid();
}

bool isIOS()
{
    return BuildSettings::current()->isIOS();
}

bool isLocal()
{
    return BuildSettings::current()->isLocal();
}

bool isPhone()
{
    return Runtime::exists() && isMobile() && Runtime::current().facts().isPhone();
}

}
