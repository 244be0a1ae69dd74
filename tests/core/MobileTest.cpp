#include "global/mobile/Mobile.h"
#include "core/buildSettings/BuildType.h"
#include "global/logs/GlobalSettings.h"
#include "global/mobile/firebase/MobileFirebase.h"
#include "global/mobile/googlePlayGames/MobileGooglePlayGames.h"
#include "global/mobile/other/MobileNotifications.h"
#include "global/mobile/system/MobileSystemSettingsKeys.h"
#include "global/viral/Viral.h"
#include "platform/display/GraphicsSurface.h"
#include "platform/display/Overlay.h"
#include "tests/kit/GameTest.h"
#include "tests/kit/TestFolder.h"

namespace quenbrook {
namespace {

// The phone's services behind the loading screen.
class Phone : public GameTest {
protected:
    Phone()
    {
        facts.storageFolder = folder.path;
        startAs(BuildType::MOBILE_ANDROID);
    }
    ~Phone() override { endGame(); }

    void startAs(int buildType)
    {
        facts.actAs(buildType);
        startGame();
        play(0.1);
    }
    void goAway(double seconds)
    {
        runtime->nativeStage().deactivate();
        play(seconds);
        runtime->nativeStage().activate();
        play(0.1);
    }
    static bool hasLeft() { return GlobalSettings::log->find("Auto exit game") != std::string::npos; }

    TestFolder folder;
};

TEST_F(Phone, LeavesWhenItIsForgottenButNotInTheStore)
{
    goAway(170);
    EXPECT_FALSE(hasLeft());
    play(30);
    EXPECT_FALSE(hasLeft()) << "the player is back";
    *Mobile::NEED_EXIT_TIMER = false;
    goAway(400);
    EXPECT_FALSE(hasLeft()) << "a screen of the system is open";
    goAway(190);
    EXPECT_TRUE(hasLeft());
}

TEST_F(Phone, StaysWhileAScreenOfTheSystemIsOpen)
{
    Mobile::getGooglePlayGames()->signIn();
    play(0.1);
    const std::pair<const char*, std::function<void()>> screens[] = {
        {"invitation", [] { Mobile::getFirebase()->invite(); }},
        {"login", [] { Mobile::getGooglePlayGames()->signIn(); }},
        {"achievements", [] { Mobile::getGooglePlayGames()->showAvhievements(); }},
        {"boards", [] { Mobile::getGooglePlayGames()->showRating(); }},
        {"rating", [] { Mobile::getSystemUtils()->rateAppForced(); }},
        {"network", [] { Viral::invite(); }},
    };
    for (const auto& [name, open] : screens) {
        *Mobile::NEED_EXIT_TIMER = true;
        open();
        EXPECT_FALSE(*Mobile::NEED_EXIT_TIMER) << name;
    }
}

TEST_F(Phone, KeepsItsSettingsAcrossStarts)
{
    const char* key = MobileSystemSettingsKeys::START_GAME_COUNT;
    for (int buildType : {BuildType::MOBILE_ANDROID, BuildType::MOBILE_LOCAL}) {
        startAs(buildType);
        EXPECT_EQ(Mobile::getSystemUtils()->getSettings(key), "");
        Mobile::getSystemUtils()->saveSettingsDelta(key, 3);
        startAs(buildType);
        Mobile::getSystemUtils()->saveSettingsDelta(key, 1);
        EXPECT_EQ(Mobile::getSystemUtils()->getSettings(key), "4");
    }
}

TEST_F(Phone, WakesNobodyAndShowsOneNotificationAtATime)
{
    const int64_t now = MobileNotification::getTimeNow();
    const int zone = clock().zoneOffset() * 60;
    const int64_t midnight = now - (now - zone) % 86400;
    auto schedule = [](std::vector<int64_t> times) {
        std::vector<MobileNotificationSchedule> wanted;
        for (const int64_t time : times)
            wanted.push_back({.notificationId = int(wanted.size()), .timestamp = time});
        std::vector<int64_t> result;
        for (const auto& concrete : MobileNotifications::createConcreteSchedules(wanted))
            result.push_back(concrete.timestamp);
        return result;
    };
    using Times = std::vector<int64_t>;
    const int64_t nextDay = midnight + 86400, eight = nextDay + 8 * 3600;
    EXPECT_EQ(schedule({nextDay + 3 * 3600 + 900}), Times{eight});
    EXPECT_EQ(schedule({eight + 3600, nextDay + 86399}), (Times{eight + 3600, nextDay + 86399}));
    EXPECT_EQ(schedule({eight + 7, eight + 2, eight + 300}).size(), 2u);

    MobileNotification kind{.id = 7, .data = [=] { return MobileNotificationData{eight, "Come back"}; }};
    kind.repeatCount = 2;
    const auto schedules = kind.getSchedules();
    ASSERT_EQ(schedules.size(), 3u);
    EXPECT_EQ(schedules[2].notificationId, 7002);
    EXPECT_EQ(schedules[2].timestamp, eight + 2 * 86400);
    kind.data = [] { return MobileNotificationData(); };
    EXPECT_TRUE(kind.getSchedules().empty());
}

TEST_F(Phone, MakesItsTexturesAnewBehindTheSplashScreen)
{
    facts.isHeadless = false;
    startAs(BuildType::MOBILE_ANDROID);
    auto isCovered = [] { return Overlay::current().numChildren() > 0; };
    // The loading screen takes the splash screen away once its pictures are there, in real time.
    auto isUncovered = [&] {
        for (int turn = 0; turn < 20000 && isCovered(); ++turn) {
            step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return !isCovered();
    };
    ASSERT_TRUE(isUncovered());
    for (int loss = 1; loss <= 2; ++loss) {
        Mobile::getUtils()->addTextureRestoreListeners(); // as every loading screen does
        runtime->nativeStage().deactivate();
        step();
        GraphicsSurface::current()->loseContext();
        EXPECT_TRUE(isCovered());
        EXPECT_FALSE(Game::getStage()->touchable());
        play(1);
        EXPECT_FALSE(GraphicsSurface::current()->isRestored()) << "not in the background";
        runtime->nativeStage().activate();
        EXPECT_TRUE(isUncovered());
        EXPECT_TRUE(GraphicsSurface::current()->isRestored());
        EXPECT_TRUE(Game::getStage()->touchable());
        EXPECT_TRUE(Game::getMainContainer()->visible());
    }
}

TEST_F(Phone, ReadsPricesHoweverTheStoreWritesThem)
{
    auto product = [](std::initializer_list<ValueEntry> fields) {
        Value data = Value::record({{"productId", "qdm_7"}});
        for (const auto& [name, value] : fields)
            data.set(name, value);
        return MobileInAppProduct::ofDataObject(data);
    };
    EXPECT_DOUBLE_EQ(product({{"price_amount_micros", 990000}, {"value", 5}})->value(), 0.99);
    EXPECT_DOUBLE_EQ(product({{"value", "3.99"}})->value(), 3.99);
    EXPECT_DOUBLE_EQ(product({{"price", "1 234,5 RUB"}})->value(), 1234.5);
    EXPECT_EQ(product({{"price", "free"}, {"price_currency_code", "EUR"}})->getFormattedPrice(), "free");
    EXPECT_EQ(product({{"price", "€5"}, {"value", 5}})->getFormattedPrice(), "€5");
    EXPECT_EQ(product({})->bankId(), "7");
    MobileInAppProducts::setBankItemIdPrefix("my_bank_");
    EXPECT_EQ(product({{"productId", "my_bank_12"}})->bankId(), "12");
    EXPECT_FALSE(product({{"productId", ""}}));
}

}
}
