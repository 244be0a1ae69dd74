/*
 * Opens the windows that follow a duel directly, with made-up scores, and checks their numbers and
 * how they close. The windows for a loss, a win, a row of wins and being behind take the fixture's
 * callback, and a counter tells how often it ran. The chest window is watched while its contents
 * fly out.
 */
#include "game/GameStats.h"
#include "game/pvp/PVPFightData.h"
#include "gui/windows/gameWindows/GameTargetsFailWindow2.h"
#include "gui/windows/pvp/PVPChestWindow.h"
#include "gui/windows/pvp/PVPLoseWindow.h"
#include "gui/windows/pvp/PVPRowWinWindow.h"
#include "gui/windows/pvp/PVPWinWindow.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "tests/kit/WindowTest.h"

namespace quenbrook {
namespace {

class DuelResults : public WindowTest {
protected:
    Ref<PVPFoePlayer> foe = make<PVPFoePlayer>(
        Value::record({{"uid", "900001"}, {"fn", "Mila"}, {"ava", "img/avatars/3.png"}}), Value());
    int goneOn = 0;
    // Refers to the fixture itself, so it must not run after the test has ended.
    Callback<> goOn = Callback([this] { ++goneOn; });
};

TEST_F(DuelResults, TheLeadIsCountedInTenthsOfTheLoser)
{
    struct Case {
        int mine, others, marks;
    };
    // 250 ahead of 1000 is 2.5 tenths, rounded up to 3, and even a lead of 1 gives a mark. More
    // than ten is never shown. A loser with 0 points gives 10 marks if the other has any and 0 if
    // both have none.
    for (const Case& one : {Case{1000, 1250, 3}, Case{1000, 2000, 10}, Case{1000, 9000, 10}, Case{0, 5, 10},
                            Case{0, 0, 0}, Case{1000, 1001, 1}})
        EXPECT_EQ(PVPLoseWindow::leadOf(one.mine, one.others), one.marks);
}

TEST_F(DuelResults, EachGoesOnOnceHoweverItCloses)
{
    Ref<PVPLoseWindow> lost = PVPLoseWindow::of(1000, 1250, *foe, goOn);
    play(4);
    picture("duel_lost");
    EXPECT_NEAR(lost->getContent().need("progress.green").width(), 252, 1);
    // Hidden without a button, and the callback has to run all the same.
    lost->hide();
    play(1);
    EXPECT_EQ(goneOn, 1);

    Ref<PVPWinWindow> won = PVPWinWindow::of(14, 3, 1500, 1000, *foe, goOn);
    play(9);
    picture("duel_won");
    EXPECT_EQ(won->getContent().need<ClipText>("txt_count").text(), "x30");
    won->hide();
    play(1);
    EXPECT_EQ(goneOn, 2);

    // Hidden at once, before it could finish appearing.
    PVPRowWinWindow::of(goOn)->hide();
    play(1);
    EXPECT_EQ(goneOn, 3);
}

TEST_F(DuelResults, WhoIsBehindMayGoOnOrGiveUp)
{
    patch({{"league", Value::record({{"id", 1}, {"st", 7}})}});
    Ref<Level> level = make<Level>(1);
    Ref<GameStats> stats = make<GameStats>(*level, true);
    GameTargetsFailWindow2::ofPVP(1000, 1250, *foe, *stats, {}, goOn);
    // Asked for twice on purpose. A single tap on the close button must still go on exactly once.
    GameTargetsFailWindow2::ofPVP(1000, 1250, *foe, *stats, {}, goOn);
    play(5);
    picture("duel_behind");
    tap("btn_close");
    play(1);
    EXPECT_EQ(goneOn, 1);
}

TEST_F(DuelResults, AChestIsEmptiedIntoItsStrip)
{
    const Items& items = *Game::getStaticData()->getItems();
    ItemCounts reward;
    for (Item* item : {items.getMoney1Item(), items.getBoostRow(), items.getPVPMoneyItem()})
        reward.push_back(make<ItemCount>(Ref(item), 3));
    const Clip& screen = PVPChestWindow::of(reward)->getContent();
    // What flies lies on the screen itself.
    std::vector<double> starts;
    // Looks every 0.05 seconds whether the screen has gained a child, and notes the time when it
    // has.
    for (double time = 0; time < 9; time += 0.05) {
        const int before = screen.numChildren();
        play(0.05);
        if (screen.numChildren() > before)
            starts.push_back(time);
    }
    ASSERT_GE(starts.size(), 2u);
    // The second item starts half a second after the first. The tolerance is a little more than
    // one step of looking.
    EXPECT_NEAR(starts[1] - starts[0], 0.5, 0.06);
    picture("duel_chest");
}

}
}
