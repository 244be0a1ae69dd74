#include "global/mobile/Mobile.h"
#include "core/buildSettings/BuildType.h"
#include "global/logs/GlobalSettings.h"
#include "global/mobile/system/MobileSystemSettingsKeys.h"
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
