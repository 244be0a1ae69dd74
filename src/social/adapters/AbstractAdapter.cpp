#include "social/adapters/AbstractAdapter.h"

#include "core/Game.h"
#include "global/logs/GlobalSettings.h"
#include "global/logs/Log.h"
#include "otherutils/SpriteUtils.h"
#include "platform/data/Base64.h"
#include "platform/data/PictureEncoder.h"
#include "platform/display/Stage.h"
#include "platform/extensions/PageBridge.h"
#include "social/Log.h"
#include "social/actions/SocialActions.h"

namespace quenbrook {

void AbstractAdapter::onMade()
{
    IAdapter::onMade();
    addPageCallbacks();
    addActionsHandlers({
        SocialActionHandler::of<UserInfo>(Callback(this, &AbstractAdapter::userInfo)),
        SocialActionHandler::of<FriendsInfo>(Callback(this, &AbstractAdapter::friendsInfo)),
        SocialActionHandler::of<AppFriendsInfo>(Callback(this, &AbstractAdapter::appFriendsInfo)),
        SocialActionHandler::of<WallPost>(Callback(this, &AbstractAdapter::wallPost)),
        SocialActionHandler::of<Invite>(Callback(this, &AbstractAdapter::invite)),
        SocialActionHandler::of<Users>(Callback(this, &AbstractAdapter::users)),
        SocialActionHandler::of<ReloadPage>(Callback(this, &AbstractAdapter::reloadPage)),
        SocialActionHandler::of<CheckCommunity>(Callback(this, &AbstractAdapter::checkCommunityMember)),
        SocialActionHandler::of<ContactSupport>(Callback(this, &AbstractAdapter::contactSupport)),
    });
}

void AbstractAdapter::addActionsHandlers(std::vector<SocialActionHandler> added)
{
    handlers.insert(handlers.end(), added.begin(), added.end());
}

void AbstractAdapter::request(Ref<SocialAction> action, SocialActionWrapper::OnComplete onComplete,
                              SocialActionWrapper::OnError onError)
{
    for (const SocialActionHandler& handler : handlers)
        if (handler.matches(*action))
            return handler.handler(
                *make<SocialActionWrapper>(action, std::move(onComplete), std::move(onError)));
}

void AbstractAdapter::setOpenGraphUrl(const std::string& address)
{
    log("[AbstractAdapter] change ogurl " + address);
    parameters.set("ogurl", address);
}

void AbstractAdapter::reportMissing(const SocialActionWrapper& request) const
{
    social::Log::write(toString() + " has no implementation for " + request.action->toText());
}

void AbstractAdapter::reloadPage(const SocialActionWrapper& request)
{
    callPage("reloadPage()", request);
}

void AbstractAdapter::contactSupport(const SocialActionWrapper& request)
{
    callPage("contactSupport()", request);
}

void AbstractAdapter::callPage(const char* function, const SocialActionWrapper& request)
{
    if (!PageBridge::current().isAvailable())
        return request.onError({SocialError::UNKNOWN_ERROR, Value::record()});
    PageBridge::current().call(function);
    request.onComplete({.value = Value::record({{"result", true}})});
}

void AbstractAdapter::checkCommunityMember(const SocialActionWrapper& request)
{
    if (PageBridge::current().isAvailable())
        callPage("isMember", request);
}

void AbstractAdapter::addPageCallbacks()
{
    PageBridge& page = PageBridge::current();
    if (!page.isAvailable())
        return;
    using Arguments = PageBridge::Arguments;
    page.addCallback("onGetLogString",
                     Callback(this, [](const Arguments&, Value& answer) { answer = *GlobalSettings::log; }));
    page.addCallback("getName", Callback(this, [this](const Arguments&, Value& answer) {
                         answer = userProfile ? userProfile->fname + " " + userProfile->sname : "";
                     }));
    page.addCallback("getScreenshot", Callback(this, [](const Arguments&, Value& answer) {
                         Pixels screen = SpriteUtils::drawToBitmap(*Game::getStage());
                         answer =
                             Base64::encode(PictureEncoder::jpeg(screen.width, screen.height, screen.rgba));
                     }));
}

}
