#include "global/logs/Log.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"
#include "social/Social.h"
#include "social/adapters/MobileServerAdapter.h"

#include <algorithm>
#include <cmath>

// What the network can do, by its code.

namespace quenbrook {

namespace {

using Codes = std::initializer_list<std::string_view>;

PerRun<std::string> localNetwork{[] { return std::string("local"); }};
PerRun<bool> isNativeOpened;

bool isOneOf(Codes codes)
{
    return std::ranges::find(codes, Social::network()) != codes.end();
}

bool isLocal()
{
    return Social::network() == *localNetwork;
}

std::string megabytes(double bytes)
{
    return std::to_string(std::lround(bytes / (1 << 20)));
}

}

std::string Social::network()
{
    if (!adapter())
        return {};
    Value code = flashVars()["sn"];
    return code.isSet() ? code.toText() : *localNetwork;
}

void Social::setLocalNetwork(const std::string& code)
{
    *localNetwork = code;
}

std::string Social::linkedNetwork()
{
    auto* accounts = dynamic_cast<MobileServerAdapter*>(adapter());
    return accounts ? accounts->getCurrentSocialPrefix() : "";
}

bool Social::isFacebook()
{
    return isOneOf({"fb", "fb_2"});
}

bool Social::isMultiRequestEnabled()
{
    return isOneOf({"fb", "fb_2", "ok", "mm", "yh", "mfb", "msrv"});
}

bool Social::hasBankCallback()
{
    return isOneOf({"vk", "fb_2", "fb", "yh"});
}

bool Social::canGetWallParams()
{
    return isLocal() || isOneOf({"vk", "mm", "ok", "fb", "fb_2", "dg", "wp"});
}

bool Social::canAddToMenu()
{
    return isOneOf({"vk"});
}

bool Social::canInviteFriends()
{
    return isLocal() || isOneOf({"vk", "mm", "ok", "fb", "fb_2", "kg", "nk", "dg", "yb", "hv", "fs", "yh",
                                 "wp", "mfb", "msrv", "and_fb"});
}

bool Social::canPostToFriends()
{
    return isLocal() || isOneOf({"vk", "mm", "ok", "fb", "fb_2", "kg", "nk", "dg", "hv", "fs", "yb", "mfb",
                                 "msrv", "and_fb"});
}

bool Social::haveFriends()
{
    return !isOneOf({"rb", "gmr"});
}

bool Social::hasSocialAvatar()
{
    return !isOneOf({"bf", "wd", "site", "rb", "gmr"});
}

bool Social::loadSocialData()
{
    return !isOneOf({"dgs", "site", "bf", "wd", "sl", "rb", "gmr"});
}

bool Social::hasVirals()
{
    return loadSocialData();
}

bool Social::needFraction()
{
    return haveFriends();
}

bool Social::isFacebookApi()
{
    return isOneOf({"fb", "fb_2", "mfb", "mfb_dual", "and_fb", "wnds"}) || linkedNetwork() == "fb";
}

bool Social::isAndoidApi()
{
    return isOneOf({"and_fb", "and", "and_ru"});
}

bool Social::isVKApi()
{
    return isOneOf({"vk"});
}

int Social::maxCountFriendsFromNetwork()
{
    if (isOneOf({"mm"}))
        return 1000;
    return isOneOf({"vk", "fb", "fb_2"}) ? 500 : 50;
}

std::map<std::string, std::vector<Value>> Social::requestParams()
{
    std::map<std::string, std::vector<Value>> requests;
    std::string sent = isFacebook() ? flashVars()["rq_params"].text().value_or("") : "";
    if (sent.empty())
        return requests;
    for (const std::string& record : split(sent, "#")) {
        std::vector<std::string> fields = split(record, ",");
        fields.resize(std::max<size_t>(fields.size(), 3));
        requests[fields[2]].push_back(Value::record({{"uid", fields[1]}, {"r_id", fields[0]}}));
    }
    return requests;
}

bool Social::nativeOpened()
{
    return *isNativeOpened;
}

void Social::setNativeOpened(bool value)
{
    *isNativeOpened = value;
    log("***** totalMemory: " + megabytes(Runtime::current().facts().totalMemory) +
        " privateMemory: " + megabytes(privateMemory()));
}

}
