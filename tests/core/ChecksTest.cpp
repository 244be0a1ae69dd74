#include "global/Cheats.h"
#include "global/GameChecks.h"
#include "global/controllers/MainController.h"
#include "global/logs/GlobalSettings.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "localization/Localization.h"
#include "platform/display/Overlay.h"
#include "platform/display/Stage.h"
#include "server/content/Content.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemCount.h"
#include "staticData/items/Items.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {
namespace {

// A loaded game. Replies say what the player has.
class Checks : public GameTest {
protected:
    Checks()
    {
        startGame();
        loadArt(ResourcesList::all(), {"window_anims"});
        play(0.2);
        static const server::Content content(PROJECT_ROOT "/content");
        Value data = content.staticData("en");
        Localization::init(data["lang"]);
        Game::initStaticData(data);
        const Items& items = *Game::getStaticData()->getItems();
        coins = items.getMoney1Item();
        gems = items.getMoney2Item();

        constexpr double now = 1'000'000, secondsAPoint = 60, energy = 10;
        Value user = Value::record({{"energy", now - energy * secondsAPoint},
                                    {"tmenrg", secondsAPoint},
                                    {"maxenrg", 30},
                                    {"items", bag({{coins, 100}, {gems, 6}})}});
        loadPlayer(Value::record({{"tm", now}, {"user", user}, {"tester", 1}}));
    }

    static Value bag(const std::vector<std::pair<Item*, int>>& counts)
    {
        Value bag = Value::record();
        for (auto [item, count] : counts)
            bag.set(item->getId(), count);
        return bag;
    }
    static bool isWindowOpen() { return !Game::getMainContainer()->getWindowContainer()->isEmpty(); }
    GameChecks& checks() { return *Game::getChecks(); }

    Item* coins;
    Item* gems;
    int calls = 0;
    Callback<> count = Callback([this] { ++calls; });
};

TEST_F(Checks, TellWhatThePlayerCanPay)
{
    EXPECT_TRUE(GameChecks::energy(10, count));
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(GameChecks::energy(11, count));
    EXPECT_EQ(calls, 1);

    Ref<ItemCount> two = make<ItemCount>(Ref(gems), 2), much = make<ItemCount>(Ref(coins), 101);
    EXPECT_TRUE(checks().enaughItem(nullptr));
    EXPECT_TRUE(checks().enaughItem(two.get(), 3));
    EXPECT_FALSE(checks().enaughItem(much.get()));
    EXPECT_TRUE(checks().money(1, 100));
    EXPECT_FALSE(checks().money(1, 101));
    EXPECT_TRUE(checks().priceVector({}));
    EXPECT_FALSE(checks().priceVector({two, much}, false));
}

TEST_F(Checks, AShortPriceOpensABoxUnlessToldOtherwise)
{
    Ref<ItemCount> enough = make<ItemCount>(Ref(coins), 100), much = make<ItemCount>(Ref(coins), 101);
    EXPECT_TRUE(checks().price(*enough, {.onEnough = count}));
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(checks().price(*much, {.showInfoWindow = false, .onEnough = count}));
    play(0.5);
    EXPECT_FALSE(isWindowOpen());
    EXPECT_FALSE(checks().price(*much, {.onEnough = count}));
    play(0.5);
    EXPECT_TRUE(isWindowOpen());
    EXPECT_EQ(calls, 1);
}

class TesterConsole : public Checks {
protected:
    TesterConsole() : console(*Game::getCheats()) {}

    void pressKey(int code)
    {
        KeyboardEvent event(KeyboardEvent::KEY_UP, code);
        Game::getStage()->dispatchEvent(event);
    }

    Cheats& console;
};

TEST_F(TesterConsole, ShowsForTestersAlone)
{
    constexpr int belowEscape = 192;
    EXPECT_FALSE(console.isShown());
    pressKey(belowEscape);
    EXPECT_TRUE(console.isShown());
    EXPECT_EQ(console.parent(), Game::getStage());
    pressKey(belowEscape);
    EXPECT_FALSE(console.isShown());

    Game::initUser(Value::record({{"user", Value::record()}}));
    pressKey(belowEscape);
    Cheats::mobileShow();
    EXPECT_FALSE(console.isShown()) << "another account plays now";
}

TEST_F(TesterConsole, RunsWhatIsTypedAndHides)
{
    console.show();
    runtime->nativeStage().enterText("WIN; now!");
    step();
    runtime->nativeStage().pressKey(KeyCode::ENTER);
    step();
    EXPECT_NE(GlobalSettings::log->find("Command: WIN now \n"), std::string::npos);
    EXPECT_FALSE(console.isShown());
    // Without a level they do nothing.
    for (const char* command : {"win", "winsb", "lose", "moves 5 9", "combo x", "shake", "showboost", "idle",
                                "editor", "unknown", ""})
        console.run(command);
}

}
}
