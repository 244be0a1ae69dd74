#include "global/logs/ServerLogs.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "gui/components/CommonWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "userData/UserData.h"
#include "userData/UserPersonalData.h"

namespace quenbrook {

namespace {

void sendOrder(const char* event, const std::string& text)
{
    Queries::flashLogs(event, Value::record({{"val", text}}));
}

// The keys that nobody has looked up before.
Value newKeys()
{
    Value keys = Value::list();
    if (*Localization::COUNT_LANG)
        for (const std::string& key : Localization::newKeys())
            keys.add(key);
    return keys;
}

}

void ServerLogs::onMade()
{
    Disposable::onMade();
    EventController::addEventListener(Game::getInstance(), CommonWindowEvent::SHOW_FINISH,
                                      Callback(this, &ServerLogs::onWindowOpen));
    EventController::addEventListener(Game::getInstance(), CommonWindowEvent::HIDE,
                                      Callback(this, &ServerLogs::onWindowClose));
}

void ServerLogs::onWindowOpen(Event& event)
{
    auto window = event.dataAs<Ref<CommonWindow>>();
    if (window->getClassName() != "BankWindow")
        *LAST_WINDOW_LOG = window->getLogParams();
    Ref<ServerLogsParams> params = window->getLogParams();
    if (!params)
        return;
    Value keys = newKeys();
    if (keys.size() > 0)
        params->add("lang_stats", keys);
    Queries::flashLogs("winOpen", params->getParams());
    if (keys.size() > 0)
        Localization::onSendCount();
}

void ServerLogs::onWindowClose(Event& event)
{
    if (Ref<ServerLogsParams> params = event.dataAs<Ref<CommonWindow>>()->getLogParams())
        Queries::flashLogs("winClose", params->getParams());
}

void ServerLogs::onGameLoad()
{
    auto params = make<ServerLogsParams>();
    params->addUserLevel()->addLocalTime();
    if (BUILD_MOBILE && Social::linkedNetwork() == "vk")
        params->add("vk_uid", Game::getUser()->getPersonalData()->getSocialProfile()->uid);
    Queries::flashLogs("gl", params->getParams());
}

void ServerLogs::sendLangStat()
{
    Value keys = newKeys();
    if (keys.size() == 0)
        return;
    Queries::flashLogs("lang_stats", keys);
    Localization::onSendCount();
}

void ServerLogs::gameExit()
{
    Queries::flashLogs("gexit");
}

void ServerLogs::notificationOpen(const Value& data)
{
    Queries::flashLogs("notify_open", data);
}

void ServerLogs::socketConnect()
{
    Queries::flashLogs(Game::getUser()->isRegister() ? "sr1_reg" : "sr1");
}

void ServerLogs::userFromSNError()
{
    Queries::flashLogs("user_from_sn_error");
}

void ServerLogs::feedback(int stars, const std::string& message, const std::string& email)
{
    Queries::flashLogs("feedback", Value::record({{"star", stars}, {"val", message}, {"email", email}}));
}

void ServerLogs::paymentBefore(const std::string& order)
{
    sendOrder("pay_before", order);
}

void ServerLogs::paymentGotGoodAnswerFromServer(const std::string& order)
{
    sendOrder("pay_success", order);
}

void ServerLogs::paymentGotBadAnswerFromServer(const std::string& order)
{
    sendOrder("pay_fail", order);
}

void ServerLogs::paymentErrorFromAne(const std::string& error)
{
    sendOrder("pay_error", error);
}

}
