/*
 * Tests the ribbons and windows that come before, during and after a level: start and win ribbons,
 * level-up prizes, the question on leaving and notices of extra drops. Each test opens a window,
 * lets time pass, takes pictures and taps buttons. Callbacks add to the shared counter calls, so
 * the checks tell when a callback ran and that it didn't run twice.
 */
#include "core/Game.h"
#include "game/GameFieldController.h"
#include "gui/components/CommonWindow.h"
#include "gui/windows/LevelUpWindow2.h"
#include "gui/windows/events/GameEventDropForLevelWinWindow.h"
#include "gui/windows/events/GameEventDropForLevelWindow.h"
#include "gui/windows/gameWindows/GameStartRibbon.h"
#include "gui/windows/gameWindows/GameWinRibbon.h"
#include "gui/windows/gameWindows/LevelExitWindow2.h"
#include "platform/display/Stage.h"
#include "server/content/Content.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "staticData/levels/Level.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/maps/UserMaps.h"

namespace quenbrook {
namespace {

class LevelWindows : public WindowTest {
protected:
    int calls = 0;
    // Captures the fixture and is handed to several windows, so calls adds up over the whole test.
    Callback<> count = Callback([this] { ++calls; });
};

TEST_F(LevelWindows, RibbonsCallBackOnceTheyAreOut)
{
    // Gives the fight ribbon fixed numbers to show, without a fight being played.
    struct Fight : GameFieldController {
        using GameFieldController::GameFieldController;
        int getScoreMult() const override { return 1; }
        int getFightMoves() const override { return 25; }
    };
    static const server::Content content(PROJECT_ROOT "/content");
    Ref<Level> level = Level::ofServer(content.levels().begin()->second);
    level->getTargets().getNeedObjects().clear();
    // Targets get 12, 24, 36 and 48 objects, so each count can be told from the others in the
    // picture.
    for (int target : {1, 2, 3, 4})
        level->getTargets().getNeedObjects().push_back(make<ObjectCount>(target, target * 12));
    Ref<GameFieldController> plain = make<GameFieldController>(LevelStart{.level = level});
    Ref<GameFieldController> fight = make<Fight>(LevelStart{.level = level});
    for (int difficulty : {1, 3}) {
        level->setDifficulty(difficulty);
        GameStartRibbon::of(*level, *plain, count);
        play(1.2);
        picture("ribbon-start-" + std::to_string(difficulty));
        closeWindows();
        play(1);
    }
    EXPECT_EQ(calls, 2);
    level->setDifficulty(1);

    GameStartRibbon::of(*level, *fight, count);
    play(1.2);
    picture("ribbon-fight");
    play(1.4);
    // 2.6 seconds in, the fight ribbon has not called back yet; after 3.8 seconds it has.
    EXPECT_EQ(calls, 2);
    play(1.2);
    EXPECT_EQ(calls, 3);

    Ref<GameWinRibbon> won = GameWinRibbon::of(*level, count);
    play(1.1);
    picture("ribbon-won");
    // A tap brings the callback early. The three seconds after it show that the ribbon's own end
    // doesn't call a second time.
    tap(won->getContent());
    play(0.3);
    EXPECT_EQ(calls, 4);
    play(3);
    EXPECT_EQ(calls, 4);
}

TEST_F(LevelWindows, ANewLevelShowsItsPrizes)
{
    Item* boost = Game::getStaticData()->getItems()->getBoostRow();
    // Both are opened at once, but level 6 waits until level 5 is confirmed.
    LevelUpWindow2::of(5, bag({{coins, 50}, {boost, 2}}), count);
    LevelUpWindow2::of(6, bag({{coins, 50}, {gems, 3}, {boost, 2}}), count);
    play(4);
    picture("level-up");
    EXPECT_EQ(topWindow()->getWindowNameForReward(), "LevelUpWindow_5");
    tap("btn_ok");
    EXPECT_EQ(calls, 1);
    play(4);
    picture("level-up-next");
    tap("btn_ok");
    EXPECT_EQ(calls, 2);
    checkClosing([this] { LevelUpWindow2::of(7, bag({{coins, 50}})); }, 3);
}

TEST_F(LevelWindows, LeavingAsksFirst)
{
    UserMap* place = Game::getUser()->getMaps()->getAll().begin()->second.get();
    auto open = [this, place] {
        LevelExitWindow2::of(place, nullptr, count, {});
        // It comes with its picture.
        ASSERT_TRUE(playUntil([] { return topWindow(); }));
    };
    open();
    play(3);
    picture("level-exit");
    tap("btn_play");
    EXPECT_FALSE(topWindow());
    // Staying closes the window without the callback; only leaving runs it.
    EXPECT_EQ(calls, 0);
    open();
    play(3);
    tap("btn_exit");
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(calls, 1);
    checkClosing(open);
}

TEST_F(LevelWindows, NoticesOfWhatALevelGivesExtra)
{
    const ItemCounts items{make<ItemCount>(Ref(coins), 50), make<ItemCount>(Ref(gems), 2)};
    GameEventDropForLevelWindow::of(items);
    play(1.5);
    picture("event-drop");
    tap("btn");
    EXPECT_FALSE(topWindow());

    // Added notices wait until checkWindows shows them, one for each call. Its callback runs when
    // the notice is closed, so calls is still notice - 1 before the tap.
    GameEventDropForLevelWinWindow::addWindow(items);
    GameEventDropForLevelWinWindow::addWindow(items);
    for (int notice = 1; notice <= 2; ++notice) {
        GameEventDropForLevelWinWindow::checkWindows().then(Callback([this] { ++calls; }));
        play(1.5);
        EXPECT_EQ(calls, notice - 1);
        picture("event-drop-won");
        tap("btn");
        EXPECT_EQ(calls, notice);
    }
    // With no notice waiting, the callback runs without a window, which makes the third call.
    GameEventDropForLevelWinWindow::checkWindows().then(Callback([this] { ++calls; }));
    play(0.1);
    EXPECT_EQ(calls, 3);
    EXPECT_FALSE(topWindow());
    play(3);
}

}
}
