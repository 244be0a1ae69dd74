#include "userData/ads/UserAds.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/bank/PayInfoWindow.h"
#include "localization/Localization.h"
#include "otherutils/EventController.h"
#include "otherutils/Fullscreen.h"
#include "platform/runtime/Clock.h"
#include "platform/runtime/Timer.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "userData/UserData.h"

namespace quenbrook {

namespace {

constexpr int TIMEOUT = 300;

void tellOffers()
{
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATE_OFFERS));
}

Value portalParams()
{
    return Value::record({{"ref", "OKAdvShow"}, {"lvl", Game::getUser()->getLevel()}});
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
    prepare({});
}

// Videos load beside the game: offers that wait for one look again now and then.
void UserAds::onTick()
{
    if (++updateInterval < TIMEOUT)
        return;
    updateInterval = 0;
    prepare(Callback(&tellOffers));
}

// A portal loads its next video when asked, the partners of phones by themselves.
void UserAds::prepare(const Callback<>& next)
{
    if (BUILD_MOBILE)
        return next();
    auto onAnswer = [this, next](bool isReady) {
        log(isReady ? "Ad enabled" : "Ad disabled");
        adEnabled = isReady;
        next();
    };
    Social::request(
        make<Advertising>(Advertising::PREPARE, portalParams()),
        Callback(this, [onAnswer](const SocialAnswer& answer) { onAnswer(answer.value.isSet()); }),
        Callback(this, [onAnswer] { onAnswer(false); }));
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
    if (getAvailableCount(type) <= 0)
        return false;
    if (!BUILD_MOBILE)
        return adEnabled;
    return type.isInterstitial() ? Mobile::getAdvertising()->isInterstitialAvailable(type)
                                 : Mobile::getAdvertising()->isRewardAv(type);
}

void UserAds::showAd(const UserAdType& type, OnShown callback)
{
    uint32_t start = Clock::current().milliseconds();
    if (type.isInterstitial())
        return showInterstitial(type, start, callback);
    auto onWatched = [this, &type, start, callback] {
        afterAdvert(Callback(this, [this, &type, start, callback] { complete(type, start, callback); }));
    };
    if (BUILD_MOBILE)
        return Mobile::getAdvertising()->getReward(type, Callback(this, onWatched));

    auto onFailed = [this, callback] {
        log("video error");
        afterAdvert(Callback(this, [callback] { callback(false, Value()); }));
    };
    Fullscreen::leave();
    Social::request(make<Advertising>(Advertising::SHOW, portalParams()), Callback(this, onWatched),
                    Callback(this, onFailed));
}

// Portals have none.
void UserAds::showInterstitial(const UserAdType& type, uint32_t start, const OnShown& callback)
{
    if (!BUILD_MOBILE || !isAdAvailable(type))
        return;
    Mobile::getAdvertising()->showInterstitial(type);
    Queries::adFinished(type.getId(), millisecondsSince(start));
    callback(true, Value());
}

void UserAds::afterAdvert(const Callback<>& next)
{
    Game::getSoundController()->onActivate();
    adEnabled = false;
    prepare(next);
}

void UserAds::complete(const UserAdType& type, uint32_t start, const OnShown& callback)
{
    if (!type.isAutoReported())
        return callback(true, Value());
    Queries::adFinished(type.getId(), millisecondsSince(start),
                        Callback([callback](const Value& reply) { onReported(reply, callback); }));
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
    if (Mobile::getAdvertising()->isRewardAv(type))
        return answer.resolve(true);
    after(delay,
          Callback(this, [this, &type, count, delay, answer] { askAgain(type, count - 1, delay, answer); }));
}

void UserAds::showAdNotAvailable()
{
    InfoWindow::ofOk($("attention"), $("no_reward_text"));
}

}
