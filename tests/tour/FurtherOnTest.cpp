#include "game/GameStats.h"
#include "global/Settings.h"
#include "gui/windows/changeMode/ChangeModeWindow2.h"
#include "gui/windows/gameWindows/GameEnterWindow2.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/wheel/FortuneWheelWindow2.h"
#include "gui/windows/wheel/JackpotWindow.h"
#include "localization/Localization.h"
#include "server/store/Store.h"
#include "staticData/StaticData.h"
#include "staticData/maps/Map.h"
#include "staticData/maps/Maps.h"
#include "tests/tour/TourKit.h"
#include "userData/UserData.h"
#include "userData/maps/UserMaps.h"
#include "userData/offers/UserOfferWF.h"

namespace quenbrook {
namespace {

constexpr int WHEEL_TICKET = 5368;

// What a newcomer meets only after many levels.
class FurtherOn : public TourKit {
protected:
    // The player comes back at this level, in the midst of a quest of the main line, with ten cards of each
    // kind.
    void comeBack(int level, int quest)
    {
        enter({"phone", 1600, 740, "en"});
        const int64_t id = std::stoll(Game::getUser()->getUid());
        server::Store store(settings.data);
        const Value record = store.loadPlayer(id);
        const Value user = record["user"];
        user.set("level", level);
        user["quests"].set("qst:1", quest);
        for (int card : *Settings::CHANGE_MODE_ITEMS)
            user["items"].set(card, 10);
        user["items"].set(WHEEL_TICKET, 5);
        store.savePlayer(id, record);
        enter(device);
        // Quests report themselves.
        while (topWindow()) {
            topWindow()->hide();
            wait(2);
        }
    }
    // What all its slots hold, and how often gems came in a row, as server and client know it.
    void setWheel(const char* prize, int inRow)
    {
        Value wheel = Value::record({{"id:700", 1}, {"in_row:700", inRow}});
        for (int slot = 1; slot <= UserOfferWF::ITEMS_COUNT; ++slot)
            wheel.set("item:" + std::to_string(slot) + ":700", prize);
        changeRecord([&wheel](const Value& user) {
            for (const auto& [field, value] : wheel.entries())
                user["action"].set(field, value);
        });
        const Value user = Value::record({{"action", wheel}});
        Game::getUser()->changeUserDataFromServer(Value::record({{"user", user}}));
    }
    static UserMap& bakery() { return *Game::getUser()->getMaps()->getById(1); }
    void openCards()
    {
        tap(*Game::getMainContainer()->getAreaContainer()->getMapClip(*bakery().getMap()));
        ASSERT_TRUE(waitForWindow<GameEnterWindow2>());
        wait(4);
        tap("center.btn_change");
        ASSERT_TRUE(waitForWindow<ChangeModeWindow2>());
        wait(4);
    }
    // Shuffles, and picks the first one.
    void draw(int cards)
    {
        tap($("shuffle_for", 1));
        wait(4);
        auto& fan = dynamic_cast<DisplayObjectContainer&>(
            *topWindow()->getContent().need<Clip>("cards").getChildAt(0));
        ASSERT_EQ(fan.numChildren(), cards);
        tap(*fan.getChildAt(0));
        wait(6);
    }
};

TEST_F(FurtherOn, CardsBringEveryModeOfAPlace)
{
    comeBack(10, 13);
    openCards();
    std::set<int> modes{bakery().getModeId()};
    for (int left = 3; left > 0; --left) {
        draw(left);
        EXPECT_TRUE(modes.insert(bakery().getModeId()).second);
    }
    picture("modes");
    tap("btn_close");
    ASSERT_TRUE(waitForWindow<GameEnterWindow2>());
    wait(4);
    picture("enter-changed");
}

TEST_F(FurtherOn, ACardBringsAGuest)
{
    comeBack(14, 15);
    openCards();
    tap("tab_1_dis");
    wait(3);
    draw(2);
    EXPECT_TRUE(bakery().hasPhenomenon());
    picture("modes-guest");
    tap("btn_close");
    ASSERT_TRUE(waitForWindow<GameEnterWindow2>());
    wait(4);
    picture("enter-guest");
    tap("btn_close");
    wait(3);
    picture("map-guest");
}

TEST_F(FurtherOn, TheWheelHelpsWhoHasNoMoves)
{
    comeBack(8, 11);
    tap(*Game::getMainContainer()->getAreaContainer()->getMapClip(*bakery().getMap()));
    auto* before = waitForWindow<GameEnterWindow2>();
    ASSERT_TRUE(before);
    wait(4);
    tap(*before->getPlayButton());
    ASSERT_TRUE(waitUntil([] { return Game::getMainContainer()->getGameContainer(); }, 20));
    wait(8);
    if (topWindow())
        closeWindows();
    GameFieldController::getInstance()->getStats()->setMoves(1);
    ASSERT_TRUE(playMove());
    auto* outOfMoves = waitForWindow<GameTargetsFailWindow2>();
    ASSERT_TRUE(outOfMoves);
    wait(4);
    picture("wheel-offered");

    // The third hit on gems in a row, and moves after it.
    setWheel("2:5", 2);
    tap(*outOfMoves->getWheelAnim());
    ASSERT_TRUE(waitForWindow<FortuneWheelWindow2>());
    wait(3);
    picture("wheel");
    tap("wheel.center.btn");
    ASSERT_TRUE(waitForWindow<JackpotWindow>());
    wait(4);
    picture("jackpot");
    tap($("receive"));
    ASSERT_TRUE(waitForWindow<FortuneWheelWindow2>());
    wait(3);
    picture("wheel-won");
    expectTrueCounts();

    setWheel("121:1", 0);
    tap("wheel.center.btn");
    ASSERT_TRUE(waitUntil([] { return !topWindow(); }, 20));
    wait(4);
    picture("wheel-moves");
    EXPECT_EQ(GameFieldController::getInstance()->getStats()->getMovesLeft(), 5);
}

}
}
