#include "global/MobileSettings.h"

#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

std::string key(const char* name)
{
    return Runtime::current().facts().key(name);
}

}

std::string MobileSettings::getVkAppId()
{
    return key("vkontakteAppId");
}

std::string MobileSettings::getFBMobileAppId()
{
    return key("facebookAppId");
}

std::string MobileSettings::getFBMobileAppUrl()
{
    return Runtime::current().facts().serverAddress;
}

std::string MobileSettings::getFBMobileOgUrl()
{
    return key("openGraphUrl");
}

std::string MobileSettings::getFBMobileAppCanvas()
{
    return key("facebookCanvas");
}

std::string MobileSettings::getFBViralCaption()
{
    return "Quenbrook";
}

std::string MobileSettings::getCommunityID()
{
    return key("communityId");
}

std::string MobileSettings::getCommonGroupID()
{
    return key("commonGroupId");
}

std::string MobileSettings::getVkPage(const std::string& path)
{
    return key("networkSite") + path;
}

std::string MobileSettings::getCommunityPage(const std::string& communityId)
{
    return getVkPage((communityId == getCommonGroupID() ? "public" : "club") + communityId);
}

std::string MobileSettings::getVkAppPage()
{
    return getVkPage("app" + getVkAppId());
}

std::string MobileSettings::getVkAlbumOwnerId()
{
    return key("vkontakteAlbumOwnerId");
}

std::string MobileSettings::getRequestKey()
{
    return key("requestKey");
}

}
