/*
 * Keeps the settings made last as the current ones of the run and derives the platform questions
 * from the numeric build type.
 */
#include "core/buildSettings/BuildSettings.h"

#include "platform/base/Run.h"

namespace quenbrook {

namespace {

PerRun<Ref<BuildSettings>> madeLast;

}

BuildSettings::BuildSettings(int type, bool local, BuildExtensions extensions)
    : type(type), local(local), extensions(std::move(extensions))
{
}

BuildSettings* BuildSettings::current()
{
    // Null until the run's first settings are made.
    return madeLast->get();
}

void BuildSettings::makeCurrent()
{
    *madeLast = Ref(this);
}

bool BuildSettings::isMobile() const
{
    return isAndroid() || isIOS() || type == BuildType::MOBILE_LOCAL;
}

bool BuildSettings::isLocal() const
{
    return type == BuildType::WEB_LOCAL || type == BuildType::MOBILE_LOCAL;
}

bool BuildSettings::isLocalParts() const
{
    // The WEB type never qualifies, whatever the local flag says.
    return local && (type == BuildType::WEB_LOCAL || isMobile());
}

std::string BuildSettings::getServerSN() const
{
    if (isIOS())
        return "ios";
    // Every type other than iOS and Android, MOBILE_LOCAL included, gets the last name.
    return isAndroid() ? "and" : "wtf";
}

std::string BuildSettings::getFullSnName(std::string_view code) const
{
    if (code == "msfb")
        return "Facebook";
    if (code == "gpg")
        return "Google Play";
    // Any code not named above ends up with the last name.
    return code == "msvk" ? "ВКонтакте" : "Одноклассники/Мейл.ру";
}

}
