#include "global/controllers/ExternalInterfaceController.h"

#include "core/buildSettings/BuildFlags.h"
#include "global/Season.h"
#include "otherutils/FBAvatarsHelper.h"
#include "platform/extensions/PageBridge.h"
#include "platform/runtime/Runtime.h"
#include "social/Social.h"

namespace quenbrook {

namespace {

void takeWallParams(const PageBridge::Arguments& arguments)
{
    if (!arguments.empty() && arguments[0].isPresent())
        Social::setWallParams(arguments[0]);
}

}

void ExternalInterfaceController::flashReady()
{
    PageBridge& page = PageBridge::current();
    if (!page.isAvailable())
        return;
    page.call("flashReady");
    page.addCallback("onWP", Callback(takeWallParams));
}

void ExternalInterfaceController::onMade()
{
    Disposable::onMade();
    if (!PageBridge::current().isAvailable())
        return;
    const auto& params = Runtime::current().facts().parameters;
    FBAvatarsHelper::init(params);
    Season::init(params);
}

void ExternalInterfaceController::onPreloaderLoad()
{
    if (!BUILD_LOCAL && !BUILD_MOBILE)
        PageBridge::current().call("preloaderLoad");
}

void ExternalInterfaceController::showLikeUs()
{
    PageBridge::current().call("show_like_us");
}

void ExternalInterfaceController::hideLikeUs()
{
    PageBridge::current().call("hide_like_us");
}

}
