#include "global/AMF.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/buildSettings/BuildSettings.h"
#include "global/GameTimer.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/analytics/MobileAnalytics.h"
#include "global/mobile/firebase/MobileFirebase.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/containers/MainContainer.h"
#include "gui/windows/InfoWindow.h"
#include "localization/Localization.h"
#include "otherutils/Utils.h"
#include "platform/data/Amf3.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

constexpr auto WRONG_SESSION = "Err ssk";

Value failure(const char* text)
{
    return Value::record({{"error", text}});
}

// Another copy of the game plays with this account.
void onSessionConflict()
{
    log("!!!WRONG SESSION KEY!!!");
    if (!Game::isLoaded() || *AMF::wasSskError)
        return;
    GameTimer::stopOnline();
    std::vector<Ref<CommonButton>> buttons;
    if (BUILD_MOBILE)
        buttons.push_back(CommonButton::text($("reload"), "btn_green",
                                             Callback([] { Game::getMainContainer()->start(); })));
    Ref<InfoWindow> window =
        InfoWindow::of($("attention"), $("second_game_copy"),
                       {.buttons = buttons, .closeBtn = false, .maxWidth = 500, .maxHeight = 600});
    window->setBackBtnAvailable(false);
    *AMF::wasSskError = true;
}

bool isOutdated(const Value& reply)
{
    if (!BUILD_MOBILE || !reply["fv"].isPresent())
        return false;
    std::string own = BuildSettings::current()->getVersion();
    *Game::serverVersion = reply["fv"].toText();
    if (Utils::versionToInt(own) >= Utils::versionToInt(*Game::serverVersion))
        return false;
    log("[Game] app version = " + own);
    log("[Game] server version = " + *Game::serverVersion);
    Game::onVersionError();
    return true;
}

bool isWrongSession(const Value& reply)
{
    UserData* user = Game::getUser();
    return reply["ssk"].isSet() && !reply["fstssk"].isSet() && Social::network() != "yb" && user &&
           !user->getSessionKey().empty() && user->getSessionKey() != reply["ssk"].toText();
}

// The parameters of an analytics event.
Value dataOf(const Value& event)
{
    Value data = event["ev_data"];
    return data.isSet() ? data : Value::record();
}

bool changesUser(const Value& reply)
{
    for (const char* key : {"item", "user", "postuser", "postdata"})
        if (reply[key].isSet())
            return true;
    return false;
}

// What the server may attach to any reply, in the order in which it counts on it.
Value apply(const Value& reply, bool changeUserData, size_t size)
{
    if (reply["lang_data"].isSet())
        Localization::init(reply["lang_data"]);
    if (Value error = reply["error"]; error.isSet()) {
        log("AMF ERROR: " + error.toText() + " " + std::to_string(size));
        if (error.toText() == WRONG_SESSION)
            onSessionConflict();
        else
            Queries::onQueryError(error.toText());
    }
    if (isOutdated(reply))
        return failure(AMF::VERSION_ERROR);
    if (MobileAnalytics* analytics = BUILD_MOBILE ? Mobile::getAnalytics() : nullptr) {
        for (const auto& [index, event] : reply["af_event"].entries())
            analytics->onCustomAppsFlyerEvent(event["ev_name"].toText(), dataOf(event));
        for (const auto& [index, event] : reply["facebook_event"].entries())
            analytics->onCustomFacebookEvent(event["ev_name"].toText(), dataOf(event));
    }
    if (isWrongSession(reply))
        onSessionConflict();
    if (MobileFirebase* firebase = BUILD_MOBILE ? Mobile::getFirebase() : nullptr)
        for (const auto& [index, event] : reply["fb_event"].entries())
            firebase->sendCustomEvent(event["ev_name"].toText(), dataOf(event));
    if (Game::getUser() && changesUser(reply))
        Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::CHANGING));
    if (changeUserData)
        AMF::changeUser(reply);
    UserData* user = Game::getUser();
    if (reply["tm"].isPresent())
        GameTimer::update(reply["tm"].toUint());
    if (user && reply["global"].isPresent())
        user->updateGlobal(reply["global"]);
    return reply;
}

}

Value AMF::read(const Bytes& data, bool changeUserData, bool bySocket)
{
    std::optional<Value> reply = Amf3::decode(data);
    if (!reply && bySocket)
        return Value::record();
    if (!reply) {
        log("AMF ERROR: " + std::to_string(data.size()));
        Queries::logOnServer(std::string(textOf(data)));
    }
    if (!reply || !reply->isPresent()) {
        log("AMF READ ERROR: " + std::to_string(data.size()));
        return failure(READ_ERROR);
    }
    return apply(*reply, changeUserData, data.size());
}

void AMF::changeUser(const Value& reply)
{
    if (UserData* user = Game::getUser(); user && changesUser(reply))
        user->changeUserDataFromServer(reply);
}

Value AMF::read(const Value& decoded, bool changeUserData)
{
    return decoded.isPresent() ? apply(decoded, changeUserData, 0) : failure(READ_ERROR);
}

}
