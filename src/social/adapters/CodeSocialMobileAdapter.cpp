#include "social/adapters/CodeSocialMobileAdapter.h"

#include "global/logs/Log.h"
#include "platform/runtime/Application.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"

namespace quenbrook {

void CodeSocialMobileAdapter::onMade()
{
    AbstractAdapter::onMade();
    addActionsHandlers({
        SocialActionHandler::of<Login>(Callback(this, &CodeSocialMobileAdapter::login)),
        SocialActionHandler::of<Logout>(Callback(this, &CodeSocialMobileAdapter::logout)),
        SocialActionHandler::of<SocialRequest>(
            Callback([](const SocialActionWrapper& request) { request.onComplete(); })),
    });
}

void CodeSocialMobileAdapter::login(const SocialActionWrapper& request)
{
    log("login : ");
    request.onComplete();
    Social::notify(Social::LOGGED_EVENT);
}

void CodeSocialMobileAdapter::logout(const SocialActionWrapper& request)
{
    log("logout : ");
    userProfile = nullptr;
    request.onComplete();
    Social::notify(Social::LOGGED_EVENT);
}

void CodeSocialMobileAdapter::userInfo(const SocialActionWrapper& request)
{
    userProfile = make<Profile>("", "");
    userProfile->lang = "ru";
    request.onComplete({.profile = userProfile});
}

void CodeSocialMobileAdapter::reloadPage(const SocialActionWrapper&)
{
    Application::current().exit(0);
    log("exit mobile");
}

}
