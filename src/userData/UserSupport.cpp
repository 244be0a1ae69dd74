#include "userData/UserSupport.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/support/Support.h"
#include "platform/base/Take.h"
#include "platform/data/Json.h"
#include "platform/net/Http.h"
#include "platform/tween/DelayedCalls.h"

namespace quenbrook {

void UserSupport::update(const Value& support)
{
    url = support["url"].text().value_or(url);
    projectId = support["pid"].text().value_or(projectId);
    skey = support["skey"].text().value_or(skey);
    answersUrl = support["url_new_answers"].text().value_or(answersUrl);
    take(support, "pause_new_answers", checkDelay);
}

void UserSupport::checkAnswers()
{
    if (!BUILD_MOBILE || answersUrl.empty() || !Mobile::getSupport()->isSupported())
        return;
    log("SUPPORT: get NAC");
    Http::current().send({.address = answersUrl, .onComplete = Callback(this, &UserSupport::onAnswer)});
    if (checkDelay > 0)
        after(checkDelay, Callback(this, &UserSupport::checkAnswers));
}

void UserSupport::onAnswer(const Bytes& text)
{
    log("SUPPORT: data: " + std::string(textOf(text)));
    std::optional<Value> answer = Json::parse(textOf(text));
    if (!answer)
        log("[checkAnswers ERROR]: no JSON");
    int count = answer ? (*answer)["result"].toInt() : 0;
    if (count <= 0)
        return;
    needAlarm = true;
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::SUPPORT_UPDATED, count));
}

}
