/*
 * Drives the player's adverts against a scripted portal and a test server. Records under "adverts"
 * say how many shows are left, showAd puts one on the portal, and forceUpdateAd waits for one to
 * load on a phone. Callbacks append their answer to a list, so the tests check both the value and
 * how often it came, after play has moved time on.
 */
#include "global/gameEvents/UserDataEvent.h"
#include "social/Social.h"
#include "tests/kit/AdvertPortal.h"
#include "tests/player/PlayerTest.h"
#include "userData/ads/UserAds.h"

#include <gmock/gmock.h>

namespace quenbrook {
namespace {

using testing::ElementsAre;

class Adverts : public PlayerTest {
protected:
    explicit Adverts(int buildType = BuildType::WEB) : PlayerTest(buildType)
    {
        Social::setAdapter(portal);
        load({});
        // Listening starts after load, so updates raised during loading are not in the count.
        Game::getInstance()->addEventListener(UserDataEvent::UPDATE_OFFERS,
                                              Callback([this] { ++offerUpdates; }));
    }
    static UserAds& ads() { return *player().getAds(); }

    Ref<AdvertPortal> portal = make<AdvertPortal>();
    int offerUpdates = 0;
};

TEST_F(Adverts, AreThereWhileTheServerCountsThem)
{
    EXPECT_FALSE(ads().isAdAvailable(UserAdType::AD_ENERGY));
    patch({{"adverts", Value::record({{"6", 2}, {"999", 1}, {"max_moves_pvp", 7}})}});
    EXPECT_TRUE(ads().isAdAvailable(UserAdType::AD_ENERGY));
    EXPECT_FALSE(ads().isAdAvailable(UserAdType::AD_CHEST));
    // The record has no key for this limit, so 3 stands, while max_moves_pvp sets the other one to
    // 7.
    EXPECT_EQ(ads().getMaxShowAdMoves(), 3);
    EXPECT_EQ(ads().getMaxShowAdMovesPVP(), 7);
    patch({{"adverts", Value::record({{"6", 0}})}});
    EXPECT_FALSE(ads().isAdAvailable(UserAdType::AD_ENERGY));
    EXPECT_EQ(offerUpdates, 2);
    // The third update comes from passing time, as no reply is patched in between.
    play(301);
    EXPECT_EQ(offerUpdates, 3);
}

TEST_F(Adverts, AreRewardedByTheServer)
{
    loadArt();
    struct Case {
        const UserAdType& type;
        int result;
        bool canShow;
        bool isRewarded;
        size_t reports;
    };
    const Case cases[] = {{UserAdType::AD_ENERGY, 1, true, true, 1},
                          {UserAdType::AD_ENERGY, 0, true, false, 1},
                          // Its screen reports it.
                          {UserAdType::AD_DOUBLE_REWARD, 0, true, true, 0},
                          {UserAdType::AD_ENERGY, 1, false, false, 0}};
    for (const Case& shown : cases) {
        SCOPED_TRACE(shown.type.toEvent());
        server->sent.clear();
        portal->canShow = shown.canShow;
        answer("adfinished", Value::record({{"rs", shown.result}}));
        std::vector<bool> heard;
        // Held across showAd, so the stage must still be untouchable afterwards: showAd may
        // release a lock of its own, but not this one.
        const TouchLock ofAnother = Game::touchLock();
        ads().showAd(shown.type, Callback([&heard](bool isRewarded) { heard.push_back(isRewarded); }));
        play(1);
        EXPECT_FALSE(Game::getStage()->touchable());
        EXPECT_THAT(heard, ElementsAre(shown.isRewarded));
        EXPECT_EQ(sent("adfinished").size(), shown.reports);
    }
}

class AdvertsOfAPhone : public Adverts {
protected:
    AdvertsOfAPhone() : Adverts(BuildType::MOBILE_LOCAL) {}
};

TEST_F(AdvertsOfAPhone, AreWaitedForWhileTheyLoad)
{
    runtime->facts().networkInterfaces.clear();
    std::vector<bool> heard;
    auto wait = [&heard] {
        ads().forceUpdateAd(UserAdType::AD_OFFER).then(Callback([&heard](bool isThere) {
            heard.push_back(isThere);
        }));
    };
    wait();
    play(0.1);
    EXPECT_THAT(heard, ElementsAre(false)) << "none is left";
    patch({{"adverts", Value::record({{"4", 1}})}});
    wait();
    // The wait runs out somewhere between 9.8 and 10.3. With no network interface the advert
    // doesn't load, and the answer is false although the server still counts one.
    play(9.8);
    EXPECT_EQ(heard.size(), 1u);
    play(0.5);
    EXPECT_THAT(heard, ElementsAre(false, false));
    wait();
    play(3);
    // The network returns 3 into the wait and true follows within 2 more, well before the limit.
    runtime->facts().networkInterfaces = {{"lan0", true}};
    play(2);
    EXPECT_THAT(heard, ElementsAre(false, false, true));
}

}
}
