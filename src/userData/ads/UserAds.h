#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Promise.h"
#include "platform/runtime/Timer.h"
#include "userData/ads/UserAdType.h"

#include <map>

namespace quenbrook {

class Value;

// The player's adverts: how many are left at each place, and the way in which every screen shows one.
class UserAds : public Disposable {
public:
    // Whether there was a reward, and the server's reply where this class asked for it.
    using OnShown = Callback<bool, const Value&>;

    void update(const Value& adverts);

    bool isAdAvailable(const UserAdType& type) const;
    // Never calls back when the advert was not watched to its end.
    void showAd(const UserAdType& type, OnShown callback = {});
    // Waits for a video that is still loading. Asks `count` times, every `delay` seconds.
    Promise<bool> forceUpdateAd(const UserAdType& type, int count = 5, double delay = 2);

    // How many adverts for more moves one level allows.
    int getMaxShowAdMoves() const { return maxShowAdMoves; }
    int getMaxShowAdMovesPVP() const { return maxShowAdMovesPVP; }

    static void showAdNotAvailable();

protected:
    void onMade() override;

private:
    int getAvailableCount(const UserAdType& type) const;
    void onTick();
    void prepare(const Callback<>& next);
    void showInterstitial(const UserAdType& type, uint32_t start, const OnShown& callback);
    void afterAdvert(const Callback<>& next);
    void complete(const UserAdType& type, uint32_t start, const OnShown& callback);
    static void onReported(const Value& reply, const OnShown& callback);
    void askAgain(const UserAdType& type, int count, double delay, const Deferred<bool>& answer);

    std::map<int, int> counts;
    int maxShowAdMoves = 3;
    int maxShowAdMovesPVP = 5;
    int updateInterval = 0;
    // A portal has a video ready.
    bool adEnabled = false;
    Ref<Timer> timer;
};

}
