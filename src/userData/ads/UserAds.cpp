#include "userData/ads/UserAds.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "global/AMF.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/mobile/MobileAdvertising.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "platform/runtime/Clock.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Queries.h"

namespace quenbrook {

namespace {

constexpr int TIMEOUT = 300;

void tellOffers()
{
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATE_OFFERS));
}

int millisecondsSince(uint32_t start)
{
    return static_cast<int>(Clock::current().milliseconds() - start);
}

}

void UserAds::onMade()
{
    Disposable::onMade();
    timer = make<Timer>(1000);
    EventController::addEventListener(timer.get(), Timer::TIMER, Callback(this, &UserAds::onTick));
    timer->start();
}

// Videos load beside the game: offers that wait for one look again now and then.
void UserAds::onTick()
{
    if (++updateInterval < TIMEOUT)
        return;
    updateInterval = 0;
    tellOffers();
}

void UserAds::update(const Value& adverts)
{
    if (!adverts.isPresent())
        return;
    for (const auto& [key, value] : adverts.entries())
        if (const UserAdType* type = UserAdType::getById(Value(key).toInt()))
            counts[type->getId()] = value.toInt();
    if (adverts["max_moves"].isPresent())
        maxShowAdMoves = adverts["max_moves"].toInt();
    if (adverts["max_moves_pvp"].isPresent())
        maxShowAdMovesPVP = adverts["max_moves_pvp"].toInt();
    tellOffers();
}

int UserAds::getAvailableCount(const UserAdType& type) const
{
    auto found = counts.find(type.getId());
    return found == counts.end() ? 0 : found->second;
}

bool UserAds::isAdAvailable(const UserAdType& type) const
{
    if (!BUILD_MOBILE || getAvailableCount(type) <= 0)
        return false;
    return type.isInterstitial() ? MobileAdvertising::isInterstitialAvailable(type)
                                 : MobileAdvertising::isRewardAv(type);
}

void UserAds::showAd(const UserAdType& type, OnShown callback)
{
    if (type.isInterstitial())
        return showInterstitial(type, callback);
    uint32_t start = Clock::current().milliseconds();
    MobileAdvertising::getReward(
        type, Callback(this, [this, &type, start, callback] { onWatched(type, start, callback); }));
}

void UserAds::showInterstitial(const UserAdType& type, const OnShown& callback)
{
    if (!isAdAvailable(type))
        return;
    uint32_t start = Clock::current().milliseconds();
    MobileAdvertising::showInterstitial(type);
    Queries::adFinished(type.getId(), millisecondsSince(start),
                        Callback([](const Bytes& reply) { AMF::read(reply); }));
    callback(true, Value());
}

void UserAds::onWatched(const UserAdType& type, uint32_t start, const OnShown& callback)
{
    Game::touchUnlock();
    if (SoundController* sound = Game::getSoundController())
        sound->onActivate();
    if (!type.isAutoReported())
        return callback(true, Value());
    Queries::adFinished(type.getId(), millisecondsSince(start),
                        Callback([callback](const Bytes& reply) { onReported(AMF::read(reply), callback); }));
}

void UserAds::onReported(const Value& reply, const OnShown& callback)
{
    bool isRewarded = reply["rs"].toInt() == 1;
    if (!isRewarded)
        showAdNotAvailable();
    else if (reply["drop"].isSet())
        PayInfoWindow::of(reply, true);
    callback(isRewarded, reply);
}

Promise<bool> UserAds::forceUpdateAd(const UserAdType& type, int count, double delay)
{
    Deferred<bool> answer;
    if (!BUILD_MOBILE || getAvailableCount(type) <= 0)
        answer.resolve(false);
    else
        askAgain(type, count, delay, answer);
    return answer.promise();
}

void UserAds::askAgain(const UserAdType& type, int count, double delay, const Deferred<bool>& answer)
{
    if (count <= 0)
        return answer.resolve(false);
    if (MobileAdvertising::isRewardAv(type))
        return answer.resolve(true);
    after(delay,
          Callback(this, [this, &type, count, delay, answer] { askAgain(type, count - 1, delay, answer); }));
}

void UserAds::showAdNotAvailable()
{
    InfoWindow::ofOk($("attention"), $("no_reward_text"));
}

}
