#include "mobile/ane/windows/facebook/Facebook.h"

namespace quenbrook::windows {

namespace {

const PerRun<Ref<Facebook>> instance;

}

Ref<Facebook> Facebook::getInstance()
{
    return instanceOf(instance);
}

void Facebook::init(const std::string& appId, const std::string& longLivedTokenUrl, AneHandler success,
                    AneHandler error)
{
    if (isConnected())
        ask("initFB", {appId, longLivedTokenUrl}, std::move(success), std::move(error), "initFB");
    else
        success({});
}

void Facebook::login(AneHandler success, AneHandler error, const std::vector<std::string>&)
{
    request("login", {}, std::move(success), std::move(error));
}

}
